#pragma once

#include <QPointer>
#include <QWidget>
#include <functional>
#include <memory>

class TBaseThread;

// Installs the product data in a thread and shows how far it is, over the dimmed main window. Until it has ended, the
// thread alone uses the database.
class TInstallation {
public:
    TInstallation(QWidget& aMainWindow, std::function<void(bool aIsCompleted)> aDone);
    ~TInstallation();  // breaks it off

private:
    const std::unique_ptr<QWidget> fWindow;
    std::shared_ptr<TBaseThread> fThread;
};
