#include "views/ResultFrames.h"

#include <QCoreApplication>
#include <QKeyEvent>
#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "database/IADSDatabase.h"

void TResultFrame::keyPressEvent(QKeyEvent* aEvent) {
    static const QList<int> scrolling{Qt::Key_PageUp, Qt::Key_PageDown, Qt::Key_Home, Qt::Key_End};
    if (scrolling.contains(aEvent->key()))
        QCoreApplication::sendEvent(&VantoResultGrid, aEvent);
    else
        TFrameManager::keyPressEvent(aEvent);
}

void SelectAllResults(bool aSelected) {
    constexpr int notSelected = 1, selected = 2;
    gDatabase->GetZd_Result()->SetAll(QStringLiteral("Selected"), aSelected ? selected : notSelected);
    gBroker->SetMessage(msgFormatResultList);
}
