#include <QCommandLineParser>
#include <QCoreApplication>
#include <cstdio>
#include "catalogue/BuildCatalogue.h"
#include "core/Exceptions.h"

int main(int aCount, char** aArguments) {
    QCoreApplication application(aCount, aArguments);
    QCommandLineParser parser;
    parser.setApplicationDescription(QStringLiteral("Builds the product data of Velmora."));
    parser.addHelpOption();
    const QCommandLineOption out(QStringLiteral("out"), QStringLiteral("Folder of the program."),
                                 QStringLiteral("folder"));
    const QCommandLineOption only(
        QStringLiteral("only"), QStringLiteral("Articles to keep, such as VRZ-80,WNKB-AS-60."), QStringLiteral("list"));
    const QCommandLineOption scale(QStringLiteral("scale"),
                                   QStringLiteral("For load tests: n times the combinations of axes and drives."),
                                   QStringLiteral("n"), QStringLiteral("1"));
    parser.addOptions({out, only, scale});
    parser.process(application);
    bool isNumber = false;
    const int copies = parser.value(scale).toInt(&isNumber);
    if (!parser.isSet(out) || !isNumber || copies < 1) parser.showHelp(2);
    try {
        const QStringList added = BuildCatalogue(
            {.Out = parser.value(out), .Only = parser.value(only).split(',', Qt::SkipEmptyParts), .Scale = copies});
        if (!added.isEmpty())
            std::printf("New articles. These lines belong to the end of catalogue/numbers.txt:\n%s\n",
                        qPrintable(added.join('\n')));
    } catch (const TAKyrelException& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
    return 0;
}
