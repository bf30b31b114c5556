#pragma once

#include <QStringList>
#include <functional>
#include <memory>

using TTranslate_Func = std::function<QString(const QString& aText, bool aIsSql, int aLanguage)>;

class ITranslateEngine {  // reading from any thread
public:
    virtual ~ITranslateEngine() = default;
    // reads Tables/Language.dat; false when missing or unreadable
    virtual bool Initialize(const QString& aInstallPath) = 0;
    // the offered languages in table order; from the settings manager too
    virtual void SetLanguages(const QStringList& aCodes) = 0;
    virtual void SetLanguage(int aIndex) = 0;  // the current one; called by the settings manager
    virtual QString Translate(const QString& aText, bool aIsSql = false, int aLanguage = -1) const = 0;
    virtual QString TranslateNone() const = 0;  // "~None" without '[' and ']'
    virtual QString ManualOverrideText(const QString& aText, const QString& aGerman, const QString& aEnglish) const = 0;
    virtual TTranslate_Func GetTranslate_Func() const = 0;
    virtual int LanguageToCharset(const QString& aCode) const = 0;  // always 1; has no effect
};
std::shared_ptr<ITranslateEngine> CreateTranslateEngine();
inline std::shared_ptr<ITranslateEngine> gTranslateEngine;

QString GetLowVoltageServoMotorText();  // "~MotorServo_Abbr (" + translated "~LowVoltage", or "Low voltage" + ")"
QString GetShopExport7Text();           // translated "~ShopExport_7" without " 1"
