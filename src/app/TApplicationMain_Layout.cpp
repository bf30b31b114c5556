#include <QLayout>
#include <QScreen>
#include "app/TApplicationMain.h"
#include "core/TProgramStatus.h"
#include "model/TUserSettingsMgr.h"
#include "views/GuiProcedures.h"
#include "views/TAdapterFrame.h"

namespace {
constexpr int DesktopTop = 70, BelowDesktop = 30, DesktopWidth = 1000, PageTop = 40;
}  // namespace

void TApplicationMain::ResizeTimerTimer() {
    fResizeTimer.stop();
    gProgramStatus.ScaleFactor = CalcMainFormZoomFactor(size());
    ZoomToolkitFonts(gProgramStatus.ScaleFactor);
    layout()->activate();  // the menu bar may take another height
    gResizeBroker.SetMessage(gProgramStatus.ScaleFactor);
    SetDesktopPanelHeight();
}

void TApplicationMain::SetDesktopPanelHeight() {
    const double zoom = gProgramStatus.ScaleFactor;
    const QSize room = sbApplicationMain.maximumViewportSize() / zoom;
    int height = 555;
    fBackgroundPanel.setMinimumSize(int(DesktopWidth * zoom), int((DesktopTop + height + BelowDesktop) * zoom));
    if (TAdapterFrame().IsResultFrame())  // the list of results takes what the window has
        height = qMax(height, room.height() - DesktopTop - BelowDesktop);
    const int left = qMax(0, room.width() - DesktopWidth) / 2;
    fDesktopPanel.org = {left, DesktopTop, DesktopWidth, height};
    ApplicationPanel.org.h = height - PageTop;
    LabelProduct.org.x = lbCrypt.org.x = fLabelCopyright.org.x = left + 10;
    img_Update.org.x = left + DesktopWidth - img_Update.org.w - 15;
    fLabelCopyright.org.y = DesktopTop + height + 5;
    const std::initializer_list<TVantoControl*> controls{&fDesktopPanel, &ApplicationPanel, &LabelProduct,
                                                         &lbCrypt,       &img_Update,       &fLabelCopyright};
    for (auto* control : controls) control->SetZoomfactor(zoom);
}

void TApplicationMain::resizeEvent(QResizeEvent* aEvent) {
    QMainWindow::resizeEvent(aEvent);
    StartResizeTimer();  // once the user has let go
}

void TApplicationMain::UpdateApplicationWindowSize() {
    const auto& settings = *gUserSettingsMgr;
    if (settings.ScreenWidth() >= settings.WorkWidth && settings.ScreenHeight() >= settings.WorkHeight)
        return setWindowState(Qt::WindowMaximized);
    ResizeWithinScreen({settings.ScreenWidth(), settings.ScreenHeight()});
    const QPoint place(settings.ScreenLeft(), settings.ScreenTop());
    const bool isReachable = QGuiApplication::screenAt(place + QPoint(width() / 2, 10));  // its screen may have gone
    if (place != QPoint(-1, -1) && isReachable) move(place);
}

void TApplicationMain::ResizeWithinScreen(QSize aSize) {
    resize(aSize.boundedTo(screen()->availableGeometry().marginsRemoved(FrameMargins(*this)).size()));
}

void TApplicationMain::SaveWindowGeometry() {
    auto& settings = *gUserSettingsMgr;
    const QRect place = isMaximized() ? QRect(0, 0, settings.WorkWidth, settings.WorkHeight) : QRect(pos(), size());
    settings.SetScreenLeft(place.x());
    settings.SetScreenTop(place.y());
    settings.SetScreenWidth(place.width());
    settings.SetScreenHeight(place.height());
}
