#pragma once

#include <QString>

// The numbered options of a message ("# " in front of a line numbers it). Changes under one head are alternatives.
class TAdvice {
public:
    // aPage: where it is changed; empty: aChange tells it. aLink joins it to a change before it.
    void Add(const QString& aVerb, const QString& aPage, const QString& aChange,
             const QString& aLink = QStringLiteral("~or "));
    const QString& Text() const { return fText; }

private:
    QString fText, fHead;
};

// Looks for single inputs that bring drive systems back when they alone are changed, by trying them. Each is named with
// the value up to which it helps. Without one the limits are named that are exceeded.
TAdvice FindAdvice();
