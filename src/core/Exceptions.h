#pragma once

#include <QString>
#include <exception>
#include <source_location>

class TAKyrelException : public std::exception {
public:
    explicit TAKyrelException(const QString& aMessage) : fMessage(aMessage), fUtf8(aMessage.toUtf8()) {}
    const QString& Message() const { return fMessage; }
    const char* what() const noexcept override { return fUtf8.constData(); }

private:
    QString fMessage;
    QByteArray fUtf8;
};

// One type for each kind of failure; some exist only for a line in the log.
#define EXCEPTION_TYPE(Name)                      \
    struct Name : TAKyrelException {              \
        using TAKyrelException::TAKyrelException; \
    }
EXCEPTION_TYPE(TNotYetDefined_Exception);
EXCEPTION_TYPE(TNotYetImplemented_Exception);
EXCEPTION_TYPE(TEmptyMotorName_Exception);
EXCEPTION_TYPE(TMotTypNotFound_Exception);
EXCEPTION_TYPE(TMotorNameTooShort_Exception);
EXCEPTION_TYPE(TCreateMotorParameter_Exception);
EXCEPTION_TYPE(TCreateMotorSystemData_Exception);
EXCEPTION_TYPE(TPropCodesLeftException);
EXCEPTION_TYPE(TEmptyFilterCondition_Exception);
EXCEPTION_TYPE(TResultFilterAxisSizesEmpty_Exception);
EXCEPTION_TYPE(TNoOrderCode_Exception);
EXCEPTION_TYPE(TConversion_Exception);
EXCEPTION_TYPE(TSystem_Exception);
EXCEPTION_TYPE(TAssertion_Exception);
#undef EXCEPTION_TYPE

// Raises TAssertion_Exception "text (file, line n)" when the condition doesn't hold.
inline void Require(bool aCondition, const QString& aText,
                    const std::source_location& aPlace = std::source_location::current()) {
    if (!aCondition)
        throw TAssertion_Exception(
            QStringLiteral("%1 (%2, line %3)")
                .arg(aText, QString::fromUtf8(aPlace.file_name()), QString::number(aPlace.line())));
}
