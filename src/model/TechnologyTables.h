#pragma once

#include <QString>
#include <memory>
#include "core/TClassRegistry.h"

// What the technology codes of the product data mean for the filter pages. Without state; "family" is a series name.

class IAxisConfiguration : public virtual IInterface {
public:
    int GetAxisTechnologyGuiBitValue(const QString& aDrvTyp) const;  // for the application kind; 0: none
    int GetAxisTechnologyFilterBitValue(int aIndex) const;           // 2^index, 0 for a negative one
    bool IsContainedInAxisTechnology(int aBits, int aValue) const;   // 92 also when some kind of screw is there
    bool ShowInProductFamilySelection(const QString& aFamily) const;
};

class IMotorConfiguration : public virtual IInterface {
public:
    int GetMotorTechnologyGuiBitValue(int aMotTyp, bool aOrvane) const;  // aOrvane: closed-loop stepper
    int GetPwrMotorTechnology(int aMotTyp) const;                        // 2^motor type, 0 for an unknown one
    int GetPwrSelMotorTechnology(int aIndex) const;                      // 2^index, 0 for a negative one
    bool ShowInProductFamilySelection(const QString& aFamily) const;
};

class IControllerConfiguration : public virtual IInterface {
public:
    bool IsServoController(int aMotTyp) const { return aMotTyp == 2 || aMotTyp == 5; }
    bool IsStepperController(int aMotTyp) const { return aMotTyp == 1; }
    int GetControllerTechnologySelectBitValue(int aIndex) const;  // 2^index, 0 for a negative one
    bool ShowInProductFamilySelection(const QString& aFamily) const;
    QString GetTranslation(int aTechnology) const;  // key for a technology bit, "" for others
};

inline std::shared_ptr<IAxisConfiguration> gAxisConfiguration;
inline std::shared_ptr<IMotorConfiguration> gMotorConfiguration;
inline std::shared_ptr<IControllerConfiguration> gControllerConfiguration;
