#pragma once

#include <QString>
#include <memory>

class IFilterThreadMgr;

// The door to the shared services of the program.
class IVelmora {
public:
    virtual ~IVelmora() = default;
    virtual QString FileVersion() const = 0;    // "1.0.0"
    virtual QString LocalUserPath() const = 0;  // folder of the user's own data, '/' at the end
    virtual bool IsOpened_AnyPopUp() const = 0;
    virtual IFilterThreadMgr& FilterThreadMgr() = 0;             // made on first use
    virtual QString LanguageToStartApplicationWith() const = 0;  // from the command line, else empty
};
inline std::shared_ptr<IVelmora> gVelmora;
