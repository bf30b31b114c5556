#pragma once

#include <QString>
#include <exception>
#include <functional>
#include <memory>

// The log of a run, for any thread. Silent unless the environment variable VELMORA_LOG names a file, or "-" for the
// console. Passwords and proxy credentials never go in.
class ILogging {
public:
    enum class TLevel { Fatal, Error, Warn, Debug };
    virtual ~ILogging() = default;
    virtual void Initialize(const QString& aTimeStamp, const QString& aName) = 0;  // marks the start of a run
    virtual void Write(TLevel aLevel, const QString& aText) = 0;
    virtual void WriteToConsole(const QString& aLine) = 0;
    // In test mode only: a file in the temporary folder, named like the log when aFile is empty.
    virtual void WriteToTemp(const QString& aContents, const QString& aFile) = 0;

    // The exception may exist for this record only.
    void Fatal(const std::exception& aException, const QString& aText = {});
    void Error(const std::exception& aException, const QString& aText = {});
    void Error(const QString& aText) { Write(TLevel::Error, aText); }
    void Warn(const std::exception& aException, const QString& aText = {});
    void Warn(const QString& aText) { Write(TLevel::Warn, aText); }
    void Debug(const QString& aText) { Write(TLevel::Debug, aText); }
};
std::shared_ptr<ILogging> CreateLogging();
inline std::shared_ptr<ILogging> gLogging;

// Tells developers about doubtful data: a warning in the log, in test mode also a box. Users never see it.
void DeveloperMessage(const QString& aText);
inline std::function<void(const QString&)> gShowDeveloperMessage;  // shows the box, on the GUI thread
