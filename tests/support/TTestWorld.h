#pragma once

#include <QStringList>
#include <QTemporaryDir>

// A small world to test in: the core services, and the small catalogue installed as the local copy of a user of its own,
// with all tables of a run created. gDatabase stands as after the start of the program. Everything goes with the object.
class TTestWorld {
public:
    TTestWorld();
    ~TTestWorld();

    QString InstallPath() const { return fFolder.filePath(QStringLiteral("Program/")); }  // where the program would be
    QStringList TakeErrors();  // what was logged as error since the last call

private:
    QTemporaryDir fFolder;
    QByteArray fFormerHome;
};
