#include <gtest/gtest.h>

#include <QBuffer>
#include <QPainter>
#include <numbers>
#include "controls/TVantoImage.h"
#include "database/IADSDatabase.h"
#include "model/ModelInstances.h"
#include "model/TMotionTask.h"
#include "model/TProductFilter_Input.h"
#include "support/TTestWorld.h"
#include "views/ProductPictures.h"
#include "views/ResultFrames.h"
#include "views/TAdapterFrame.h"

namespace {

class Pictures : public testing::Test {
protected:
    Pictures() { CreateModelInstances(); }
    ~Pictures() override { ReleaseModelInstances(); }
    // A table of the run that stands before that of the catalogue.
    static void Store(int aId, const QByteArray& aFile) {
        IQuery_Intf* worker = gDatabase->GetSqlWorkerQuery();
        worker->Execute("CREATE TABLE IF NOT EXISTS ZD_IMGGLOBAL (ID_ INTEGER, PICTURE_ BLOB)");
        worker->Execute("INSERT INTO ZD_IMGGLOBAL VALUES (?, ?)", {aId, aFile});
    }
    static QByteArray File(const QImage& aImage, const char* aFormat) {
        QBuffer buffer;
        aImage.save(&buffer, aFormat);
        return buffer.data();
    }
    TTestWorld World;
};

}  // namespace

TEST_F(Pictures, AreReadInThreeFormats) {
    QImage image(20, 10, QImage::Format_ARGB32);
    image.fill(Qt::transparent);
    QPainter(&image).fillRect(10, 0, 10, 10, Qt::blue);
    Store(1, File(image, "PNG"));
    Store(2, File(image, "BMP"));
    Store(3, File(image, "JPG"));
    Store(4, "no picture");
    for (const int id : {1, 2, 3}) {
        const QImage read = GetGraphicFromDb(PicGlobal, id);
        ASSERT_EQ(read.size(), image.size()) << id;
        EXPECT_GT(read.pixelColor(17, 5).blue(), 250) << id;
        EXPECT_LT(read.pixelColor(17, 5).red(), 10) << id;
    }
    EXPECT_EQ(GetGraphicFromDb(PicGlobal, 1).pixelColor(2, 5).alpha(), 0);
    EXPECT_TRUE(World.TakeErrors().isEmpty());

    QWidget window;
    TVantoImage control("image", window);
    LoadImageFromDb(PicGlobal, control, 1);
    EXPECT_FALSE(control.Picture().isNull());
    LoadImageFromDb(PicGlobal, control, 4);
    EXPECT_TRUE(control.Picture().isNull());
    EXPECT_EQ(World.TakeErrors().size(), 1);
    EXPECT_TRUE(GetGraphicFromDb(PicGlobal, 99).isNull());
    EXPECT_TRUE(GetGraphicFromDb(4, 1).isNull()) << "no such table";
    EXPECT_TRUE(LoadImageRotated(PicGlobal, 99, 45).isNull());
}

TEST_F(Pictures, TurnToTheLeft) {
    QImage image(100, 50, QImage::Format_RGB32);
    image.fill(Qt::green);
    QPainter(&image).fillRect(0, 0, 10, 50, Qt::red);  // the left end
    const QImage upright = RotateBitmap(image, 90);
    EXPECT_EQ(upright.size(), QSize(50, 100));
    EXPECT_EQ(upright.pixelColor(25, 95), QColor(Qt::red)) << "is at the bottom";
    EXPECT_EQ(upright.pixelColor(25, 5), QColor(Qt::green));
    const QImage askew = RotateBitmap(image, 45);
    EXPECT_EQ(askew.size(), QSize(106, 106));
    EXPECT_EQ(askew.pixelColor(0, 0), QColor(Qt::white));
    EXPECT_EQ(RotateBitmap(image, 270).pixelColor(25, 5), QColor(Qt::red));

    Store(1, File(image, "PNG"));
    EXPECT_EQ(LoadImageRotated(PicGlobal, 1, -1).size(), image.size()) << "as reports ask for it";
    gMotionTask_Input->AssemblyPosAxial.Value = -std::numbers::pi / 2;
    EXPECT_EQ(LoadImageAsMounted(1).pixelColor(25, 5), QColor(Qt::red));
}

TEST_F(Pictures, ExistForEveryFamilyThatHasOne) {
    int found = 0;
    const auto check = [&](int aTable, int aId, TProductFamilyType aFamily) {
        if (aId < 0) return;
        ++found;
        EXPECT_FALSE(GetGraphicFromDb(aTable, aId).isNull()) << qPrintable(NameOf(aFamily)) << ' ' << aId;
    };
    for (int i = 0; i < int(TProductFamilyType::NoProductFamilyDefined); ++i) {
        const auto family = TProductFamilyType(i);
        check(PicMotor, GetImageIdMotorFamily(family), family);
        check(PicController, GetImageIdControllerFamily(family), family);
        for (const int construction : {2, 4})
            for (const bool guide : {true, false})
                for (const int design : {226, 136}) {
                    gProductFilter_Input->AxisConstruction = construction;
                    gProductFilter_Input->IsGuideAllowed = guide;
                    gProductFilter_Input->GuideDesign = design;
                    check(PicAxis, GetImageIdAxisFamily(family), family);
                }
    }
    EXPECT_EQ(found, 7 + 6 + 2 * (8 + 2 + 7 + 3));
    World.TakeErrors();
    EXPECT_EQ(GetImageIdAxisFamily(TProductFamilyType::AxKJT), -1) << "a gantry axis only";
    EXPECT_EQ(World.TakeErrors(), QStringList{"No image Id for: AxKJT"});
}

TEST_F(Pictures, OfTheChosenDriveShowOnTheResultPage) {
    QWidget window;
    gMainFrame = TFrameManager::Create("TFrameMainLinearResult", &window);
    auto& frame = dynamic_cast<TFrameMainLinearResult&>(*gMainFrame);
    const TAdapterFrame adapter;
    EXPECT_TRUE(adapter.IsResultFrame());
    EXPECT_FALSE(adapter.IsExpertResultFrame() || adapter.IsSystemParamFrame());
    EXPECT_EQ(adapter.GetVantoResultGrid(), &frame.VantoResultGrid);
    adapter.SetImageMainResult(PicMotor, 4);
    EXPECT_TRUE(!frame.ImgMotor.isHidden() && !frame.ImgMotor.Picture().isNull());
    adapter.SetImageMainResult(PicMotor, -1);
    EXPECT_TRUE(frame.ImgMotor.isHidden());
    TFrameManager::Release(gMainFrame);
    EXPECT_FALSE(TAdapterFrame().IsResultFrame());
}
