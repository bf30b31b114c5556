#pragma once

#include <QElapsedTimer>
#include <QProgressDialog>
#include <optional>
#include "core/TBusyCursor.h"

// For the time of some long work. After a moment a window says how far it is, and its button stops it.
class TReportProgress {
public:
    struct TStopped {};

    TReportProgress() { fSince.start(); }
    ~TReportProgress();
    void Show(qsizetype aDone, qsizetype aCount);  // throws TStopped

private:
    QElapsedTimer fSince;
    std::optional<TBusyCursor> fBusy{std::in_place};  // until there is a button to click
    std::optional<QProgressDialog> fWindow;
};
