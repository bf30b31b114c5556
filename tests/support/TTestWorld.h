#pragma once

#include <QStringList>
#include <QTemporaryDir>

// The program on the disk, and a user who has never started it. Both go with the object.
class TTestInstallation {
public:
    enum class TCatalogue { Small, Whole };  // Whole: only where CMake makes the tests depend on product_data
    explicit TTestInstallation(TCatalogue aCatalogue = TCatalogue::Small);
    ~TTestInstallation();
    QString InstallPath() const { return fFolder.filePath(QStringLiteral("Program/")); }  // where the program would be

private:
    QTemporaryDir fFolder;
    QByteArray fFormerHome;
};

// A small world to test in: the core services, and a catalogue installed as the local copy of a user of its own, with all
// tables of a run created. gDatabase stands as after the start of the program. Everything goes with the object.
class TTestWorld : public TTestInstallation {
public:
    explicit TTestWorld(TCatalogue aCatalogue = TCatalogue::Small);
    ~TTestWorld();
    QStringList TakeErrors();  // what was logged as error since the last call
};
