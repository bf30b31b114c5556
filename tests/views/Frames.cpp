#include <gtest/gtest.h>

#include "core/ITranslateEngine.h"
#include "views/TSampleFrame.h"

TEST(Frames, AreCreatedShownAndReleased) {
    gTranslateEngine = CreateTranslateEngine();
    for (const QString& name : TFrameManager::ClassNames()) {
        const int before = gResizeBroker.getCount();
        {
            TSampleFrame frame(name);
            for (const double zoom : {1.0, 1.5}) frame.Show(0, zoom);
            QPointer<TFrameManager> page = &frame.Page();
            gMainFrame = page;
            TFrameManager::Release(page);
            EXPECT_FALSE(gMainFrame) << name.toStdString();
            QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
        }
        EXPECT_EQ(gResizeBroker.getCount(), before) << name.toStdString();
    }
}
