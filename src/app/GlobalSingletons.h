#pragma once

#include <QString>

class QWidget;

// The shared services, which live as long as the main window. aInstallPath: folder of the program file unless given.
// Afterwards gDatabase has its folders, but is connected to no product data yet.
void CreateGlobalSingletons(QWidget& aMainWindow, const QString& aInstallPath = {});
void FreeGlobalSingletons();  // ends and joins the threads
