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
    parser.addOption({QStringLiteral("out"), QStringLiteral("Folder of the program."), QStringLiteral("folder")});
    parser.process(application);
    if (!parser.isSet(QStringLiteral("out"))) parser.showHelp(2);
    try {
        BuildCatalogue({.Out = parser.value(QStringLiteral("out"))});
    } catch (const TAKyrelException& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
    return 0;
}
