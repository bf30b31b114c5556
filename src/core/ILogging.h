#pragma once

#include <QString>
#include <exception>
#include <memory>

class ILogging {  // any thread
public:
    enum class TLevel { Fatal, Error, Warn, Debug };
    virtual ~ILogging() = default;
    // the run's time stamp, "Velmora_Logging"
    virtual void Initialize(const QString& aTimeStamp, const QString& aName) = 0;
    virtual void Write(TLevel aLevel, const QString& aText) = 0;
    virtual void WriteToConsole(const QString& aLine) = 0;
    // a file in the temporary folder, test mode only
    virtual void WriteToTemp(const QString& aContents, const QString& aFile) = 0;
    void Fatal(const std::exception& aException, const QString& aText = {});
    // the exception may exist for this record only
    void Error(const std::exception& aException, const QString& aText = {});
    void Error(const QString& aText);
    void Warn(const std::exception& aException, const QString& aText = {});
    void Warn(const QString& aText);
    void Debug(const QString& aText);
};
std::shared_ptr<ILogging> CreateLogging();  // the Create… functions of this page stand for the factories
inline std::shared_ptr<ILogging> gLogging;

void DeveloperMessage(const QString& aText);  // for every developer text of the design
