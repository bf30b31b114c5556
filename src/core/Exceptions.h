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
struct TNotYetDefined_Exception : TAKyrelException {
    using TAKyrelException::TAKyrelException;
};
struct TNotYetImplemented_Exception : TAKyrelException {
    using TAKyrelException::TAKyrelException;
};
struct TNoValidSalesstatus_Exception : TAKyrelException {
    using TAKyrelException::TAKyrelException;
};
struct TEmptyMotorName_Exception : TAKyrelException {
    using TAKyrelException::TAKyrelException;
};
struct TMotTypNotFound_Exception : TAKyrelException {
    using TAKyrelException::TAKyrelException;
};
struct TMotorNameTooShort_Exception : TAKyrelException {
    using TAKyrelException::TAKyrelException;
};
struct TCreateMotorParameter_Exception : TAKyrelException {
    using TAKyrelException::TAKyrelException;
};
struct TCreateMotorSystemData_Exception : TAKyrelException {
    using TAKyrelException::TAKyrelException;
};
struct TPropCodesLeftException : TAKyrelException {
    using TAKyrelException::TAKyrelException;
};
struct TEmptyFilterCondition_Exception : TAKyrelException {
    using TAKyrelException::TAKyrelException;
};
struct TResultFilterAxisSizesEmpty_Exception : TAKyrelException {
    using TAKyrelException::TAKyrelException;
};
struct TNoOrderCode_Exception : TAKyrelException {
    using TAKyrelException::TAKyrelException;
};
struct TExcludedOrderCode_Exception : TAKyrelException {
    using TAKyrelException::TAKyrelException;
};
struct TDistanceToCenterOfMass_Exception : TAKyrelException {
    using TAKyrelException::TAKyrelException;
};
struct TViewNotInitialized_Exception : TAKyrelException {
    using TAKyrelException::TAKyrelException;
};
struct TViewNotInitializedCorrectly_Exception : TAKyrelException {
    using TAKyrelException::TAKyrelException;
};
struct TCreateHelpPopUpHintMessage_Exception : TAKyrelException {
    using TAKyrelException::TAKyrelException;
};
struct TConversion_Exception : TAKyrelException {
    using TAKyrelException::TAKyrelException;
};
struct TSystem_Exception : TAKyrelException {
    using TAKyrelException::TAKyrelException;
};
struct TAssertion_Exception : TAKyrelException {
    using TAKyrelException::TAKyrelException;
};

// Raises TAssertion_Exception "text (file, line n)" when the condition doesn't hold.
inline void Require(bool aCondition, const QString& aText,
                    const std::source_location& aPlace = std::source_location::current()) {
    if (!aCondition)
        throw TAssertion_Exception(
            QStringLiteral("%1 (%2, line %3)").arg(aText, QString::fromUtf8(aPlace.file_name())).arg(aPlace.line()));
}
