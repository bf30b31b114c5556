#include "views/ProductPictures.h"

#include <QPainter>
#include <QtMath>
#include <cmath>
#include "controls/TVantoImage.h"
#include "core/ILogging.h"
#include "core/Numbers.h"
#include "database/IADSDatabase.h"
#include "model/TMotionTask.h"
#include "model/TProductFilter_Input.h"

using namespace Qt::Literals::StringLiterals;
using enum TProductFamilyType;

namespace {

ITable_Intf* PictureTable(int aKind) {
    switch (aKind) {
        case PicGlobal:
            return gDatabase->GetZD_IMGGLOBAL();
        case PicAxis:
            return gDatabase->GetZD_IMGAXIS();
        case PicMotor:
            return gDatabase->GetZD_IMGMOTOR();
        case PicController:
            return gDatabase->GetZD_IMGCONTROL();
        default:
            return nullptr;
    }
}

QImage WhiteImage(QSize aSize) {
    QImage image(aSize, QImage::Format_RGB32);
    image.fill(Qt::white);
    return image;
}

}  // namespace

QImage GetGraphicFromDb(int aTableKind, int aImageId) {
    ITable_Intf* table = PictureTable(aTableKind);
    if (!table) return {};
    table->Filter_Reset();
    if (!table->Locate_DataSet(u"ID_"_s, QString::number(aImageId))) return {};
    const auto picture = QImage::fromData(table->Field_Get(u"PICTURE_"_s).GetAsBlobStream());
    table->Close();
    if (picture.isNull()) {
        gLogging->Error(
            u"Loading graphic JPG or BMP or PNG not possible: %1, %2"_s.arg(table->GetTableName()).arg(aImageId));
        return {};
    }
    return picture;
}

void LoadImageFromDb(int aTableKind, TVantoImage& aImage, int aImageId) {
    aImage.SetPicture(QPixmap::fromImage(GetGraphicFromDb(aTableKind, aImageId)));
}

QImage LoadImageRotated(int aTableKind, int aImageId, double aAngle) {
    const QImage picture = GetGraphicFromDb(aTableKind, aImageId);
    return aAngle > 0 && !picture.isNull() ? RotateBitmap(picture, aAngle) : picture;
}

QImage LoadImageAsMounted(int aImageId) {
    const double angle = std::fmod(qRadiansToDegrees(gMotionTask_Input->AssemblyPosAxial.Value), 360);
    return LoadImageRotated(PicGlobal, aImageId, angle < 0 ? angle + 360 : angle);
}

QImage RotateBitmap(const QImage& aPicture, double aAngle) {
    const double s = qAbs(qSin(qDegreesToRadians(aAngle))), c = qAbs(qCos(qDegreesToRadians(aAngle)));
    const int w = aPicture.width(), h = aPicture.height();
    QImage result = WhiteImage({int(RoundHalfAwayFromZero(w * c + h * s)), int(RoundHalfAwayFromZero(w * s + h * c))});
    QPainter painter(&result);
    painter.setRenderHint(QPainter::SmoothPixmapTransform);
    painter.translate(result.width() / 2.0, result.height() / 2.0);
    painter.rotate(-aAngle);
    painter.drawImage(QPointF(-w / 2.0, -h / 2.0), aPicture);
    return result;
}

QPixmap SpeedTrapezePicture(bool aIsRotary) {
    constexpr int detail = 3;  // larger than it is shown
    QPixmap picture(380 * detail, 190 * detail);
    picture.fill(Qt::white);
    QPainter painter(&picture);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.scale(detail, detail);
    QFont font = painter.font();
    font.setPixelSize(15);
    painter.setFont(font);
    const QString speed = aIsRotary ? u"n"_s : u"v"_s, way = aIsRotary ? u"φ"_s : u"s"_s;
    constexpr QPointF begin{45, 140}, top{115, 40}, topEnd{255, 40}, end{325, 140};

    painter.fillRect(QRectF(top, QPointF(topEnd.x(), begin.y())), cLightBlue);  // what is covered at that speed
    painter.setPen(QPen(cGrey, 1, Qt::DashLine));
    for (const QPointF& corner : {top, topEnd}) painter.drawLine(corner, QPointF(corner.x(), 170));
    painter.drawLine(QPointF(begin.x(), top.y()), top);
    painter.setPen(QPen(Qt::black, 1));
    const auto arrow = [&](QPointF aFrom, QPointF aTo) {
        const QLineF line(aFrom, aTo);
        const QPointF back = (line.p1() - line.p2()) / line.length() * 7, side(-back.y() / 2, back.x() / 2);
        painter.drawLine(line);
        painter.setBrush(Qt::black);
        painter.drawPolygon(QPolygonF{aTo, aTo + back + side, aTo + back - side});
    };
    arrow(begin, {begin.x(), 12});
    arrow(begin, {365, begin.y()});
    arrow({185, 163}, {top.x(), 163});
    arrow({185, 163}, {topEnd.x(), 163});
    painter.setPen(QPen(cBlue, 2.5));
    painter.drawPolyline(QPolygonF{begin, top, topEnd, end});

    painter.setPen(Qt::black);
    const auto label = [&](qreal aX, qreal aY, const QString& aText) {
        painter.drawText(QRectF(aX - 40, aY - 10, 80, 20), Qt::AlignCenter, aText);
    };
    label(28, 40, speed);
    label(355, 155, u"t"_s);
    label(185, 90, way + u'_' + speed);
    label(185, 178, u"t_"_s + speed);
    label(65, 80, u"a1"_s);
    label(308, 80, u"a2"_s);
    return picture;
}

int GetImageIdMotorFamily(TProductFamilyType aFamily) {
    static const QHash<TProductFamilyType, int> images{{MtWNLF_EC, 45},  {MtWNKB_AS, 51}, {MtWNKA_AS, 4},
                                                       {MtWNKD_AS, 72},  {MtWNKC_AS, 27}, {MtWNKA_ST, 7},
                                                       {MtWNKA_ST_E, 69}};
    return images.value(aFamily, -1);
}

int GetImageIdControllerFamily(TProductFamilyType aFamily) {
    static const QHash<TProductFamilyType, int> images{{CtlQRVD_ST, 6},  {CtlQRVC_ST, 1},  {CtlQRVB_AS, 14},
                                                       {CtlQRVB_ST, 16}, {CtlQRVA_AS, 13}, {CtlWNLF_EC, 15}};
    return images.value(aFamily, -1);
}

int GetImageIdAxisTechnology(int aBits) {
    constexpr int motor = 2, rotaryModule = 4;
    if (IsRotary()) return aBits == motor ? 102 : aBits == rotaryModule ? 103 : -1;
    constexpr int toothbelt = TProductFilter_Input::Toothbelt;
    if (aBits != toothbelt && aBits != TProductFilter_Input::Screws) return -1;
    const TProductFilter_Input& filter = *gProductFilter_Input;
    return (filter.IsGantry() ? 10 : 20) + (aBits == toothbelt ? 1 : 3) + (filter.IsGuideAllowed ? 0 : 1);
}

int GetImageIdAxisFamily(TProductFamilyType aFamily) {
    struct TPicture {
        int WithGuide, WithoutGuide = -1;
        int Covered = WithGuide;  // protected guide
    };
    static const QHash<TProductFamilyType, TPicture> gantry{{AxKJT, {9, 29, 10}}, {AxVRZ, {3}},   {AxKZVA, {1, 30, 10}},
                                                            {AxVQTC, {11}},       {AxVQTF, {12}}, {AxVYBA, {13}},
                                                            {AxVYBC, {4}},        {AxVYBB, {72}}};
    static const QHash<TProductFamilyType, TPicture> others{{AxKJTA, {15}},     {AxVQTD, {25}}, {AxVMUB, {-1, 82}},
                                                            {AxVFZA, {28}},     {AxVYDA, {79}}, {AxVMUA, {58, 38}},
                                                            {AxVXJA, {51, 47}}, {AxVQTB, {70}}};
    constexpr int protectedGuide = 8;
    const TProductFilter_Input& filter = *gProductFilter_Input;
    const auto picture = (filter.IsGantry() ? gantry : others).value(aFamily, {-1});
    const int image = !filter.IsGuideAllowed                ? picture.WithoutGuide
                      : filter.GuideDesign & protectedGuide ? picture.Covered
                                                            : picture.WithGuide;
    if (image < 0) gLogging->Error(u"No image Id for: "_s + NameOf(aFamily));
    return image;
}
