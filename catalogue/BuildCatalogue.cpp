#include "catalogue/BuildCatalogue.h"

#include <QDir>
#include <QSaveFile>
#include "catalogue/Dictionary.h"
#include "core/Exceptions.h"

void BuildCatalogue(const TCatalogueOptions& aOptions) {
    const TDictionary dictionary(aOptions.Sources);
    const QString tables = aOptions.Out + QStringLiteral("/Tables");
    QSaveFile file(tables + QStringLiteral("/Language.dat"));
    if (!QDir().mkpath(tables) || !file.open(QIODevice::WriteOnly) || file.write(dictionary.LanguageDat()) < 0 ||
        !file.commit())
        throw TSystem_Exception(QStringLiteral("%1 can't be written: %2").arg(file.fileName(), file.errorString()));
}
