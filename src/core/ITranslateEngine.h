#pragma once

#include <QStringList>
#include <functional>
#include <memory>

using TTranslate_Func = std::function<QString(const QString& aText, bool aIsSql, int aLanguage)>;

// Replaces every "~Key" of a text by the text of the dictionary and keeps everything between. For any thread.
// Texts may be joined first and translated as a whole; translating twice changes nothing.
class ITranslateEngine {
public:
    virtual ~ITranslateEngine() = default;
    virtual bool Initialize(const QString& aInstallPath) = 0;  // false: Tables/Language.dat is missing or unreadable
    virtual void SetLanguages(const QStringList& aCodes) = 0;  // the offered languages: "DE", "ENGB" …
    virtual void SetLanguage(int aIndex) = 0;                  // the current one, by its place among the offered ones

    // An unknown key stays as written, "~" included. aIsSql doubles the single quotes of the result.
    // aLanguage: -1 is the current language, any other index outside the list English.
    virtual QString Translate(const QString& aText, bool aIsSql = false, int aLanguage = -1) const = 0;
    virtual QString TranslateNone() const = 0;  // "~None" without brackets
    // For keys that the dictionary may lack: empty when aText was translated, else the text given for the language.
    virtual QString ManualOverrideText(const QString& aText, const QString& aGerman, const QString& aEnglish) const = 0;
    virtual TTranslate_Func GetTranslate_Func() const = 0;
};
std::shared_ptr<ITranslateEngine> CreateTranslateEngine();
inline std::shared_ptr<ITranslateEngine> gTranslateEngine;

QString GetLowVoltageServoMotorText();  // a stepper with encoder; the keys are left for the caller to translate
QString GetShopExport7Text();           // caption of the order-code column
