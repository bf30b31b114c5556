#pragma once

#include <QStringList>
#include <QTemporaryDir>

// A small world to test in: the core services, and a catalogue installed as the local copy of a user of its own, with all
// tables of a run created. gDatabase stands as after the start of the program. Everything goes with the object.
class TTestWorld {
public:
    enum class TCatalogue { Small, Whole };  // Whole: only where CMake makes the tests depend on product_data
    explicit TTestWorld(TCatalogue aCatalogue = TCatalogue::Small);
    ~TTestWorld();

    QString InstallPath() const { return fFolder.filePath(QStringLiteral("Program/")); }  // where the program would be
    QStringList TakeErrors();  // what was logged as error since the last call

private:
    QTemporaryDir fFolder;
    QByteArray fFormerHome;
};
