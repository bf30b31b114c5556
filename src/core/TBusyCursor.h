#pragma once

#include <QCursor>
#include <QGuiApplication>

// Hourglass while something holds up the window. Guards may nest.
struct TBusyCursor {
    TBusyCursor() { QGuiApplication::setOverrideCursor(Qt::WaitCursor); }
    ~TBusyCursor() { QGuiApplication::restoreOverrideCursor(); }
    TBusyCursor(const TBusyCursor&) = delete;
};
