// Writes a picture of every frame in both languages at two zoom factors: frames [folder [part of a class name]].
// Look at them after every change of a frame, a control or a text.
#include <QApplication>
#include <QDir>
#include "core/ITranslateEngine.h"
#include "support/TTestWorld.h"
#include "views/TSampleFrame.h"

int main(int aCount, char** aArguments) {
    if (!qEnvironmentVariableIsSet("QT_QPA_PLATFORM")) qputenv("QT_QPA_PLATFORM", "offscreen");
    QApplication application(aCount, aArguments);
    SetApplicationLook();
    const TTestWorld world;
    const QStringList languages{"ENGB", "DE"};
    gTranslateEngine->SetLanguages(languages);
    const QDir folder(application.arguments().value(1, QStringLiteral(FRAMES_FOLDER)));
    folder.mkpath(".");
    for (const QString& name : TFrameManager::ClassNames()) {
        if (!name.contains(application.arguments().value(2), Qt::CaseInsensitive)) continue;
        TSampleFrame frame(name);
        for (int language = 0; language < languages.size(); ++language)
            for (const double zoom : {1.0, 1.5}) {
                frame.Show(language, zoom);
                const QString file =
                    folder.filePath(QStringLiteral("%1-%2-%3.png").arg(name, languages[language]).arg(zoom));
                if (!frame.Window().grab().save(file)) qFatal("%s can't be written", qUtf8Printable(file));
            }
    }
}
