/*
 * Draws the catalogue's pictures, packs them as PNG and adds them to the product file, one row for
 * each row of the source tables. The source row gives the id and the parameters, a drawing
 * function makes the image, and a shared lambda joins both into a table row. The picture shown
 * during installation comes from the same drawing code, but goes back to the caller as bytes.
 */
#include "catalogue/Pictures.h"

#include <QBuffer>
#include <QPainter>
#include "catalogue/Drawings.h"

static QByteArray ToPng(const QImage& aImage) {
    QByteArray png;
    QBuffer buffer(&png);
    // Saving fails for a null image too, so a caller that may get one has to check it first, as
    // the signs below do.
    Require(buffer.open(QIODevice::WriteOnly) && aImage.save(&buffer, "PNG"), QStringLiteral("no PNG support"));
    return png;
}

// Linear axes are long: without empty margins they are larger in the lists.
static QSize AxisSize(const TSourceRow& aRow) {
    return aRow.Text("drv").startsWith('9') ? QSize(240, 180) : QSize(240, 130);
}

void WritePictures(TProductFile& aFile, const TSourceTables& aSource) {
    const auto add = [&](const char* aTable, const TSourceRow& aRow, const QImage& aImage) {
        QVariantList row{aRow.Int("id"), ToPng(aImage)};
        // ZD_IMGGLOBAL takes just id and picture. The other tables have the filter between the
        // two, so their source needs that column.
        if (qstrcmp(aTable, "ZD_IMGGLOBAL") != 0) row.insert(1, aRow.Text("filter"));
        aFile.AddRow(aTable, row);
    };
    for (const auto& row : aSource.Table("axes", QStringLiteral("id drv size motor wide high long slide filter")))
        add("ZD_IMGAXIS", row,
            DrawAxis({row.Text("drv"), row.Int("size"), row.Int("motor") != 0, row.Number("wide"), row.Number("high"),
                      row.Number("long"), row.Number("slide")},
                     AxisSize(row)));
    for (const auto& row : aSource.Table("motors", QStringLiteral("id typ length encoder plugs filter")))
        add("ZD_IMGMOTOR", row,
            DrawMotor({row.Int("typ"), row.Number("length"), row.Int("encoder") != 0, row.Int("plugs")}));
    for (const auto& row : aSource.Table("controllers", QStringLiteral("id width height plugs display filter")))
        add("ZD_IMGCONTROL", row,
            DrawController({row.Number("width"), row.Number("height"), row.Int("plugs"), row.Int("display") != 0}));
    for (const auto& row : aSource.Table("constructions", QStringLiteral("id drv rise"))) {
        TAxisLook look{row.Text("drv")};
        look.Rise = row.Number("rise");
        add("ZD_IMGGLOBAL", row, DrawAxis(look, AxisSize(row)));
    }
    for (const auto& row : aSource.Table("drives", QStringLiteral("id drv")))
        add("ZD_IMGGLOBAL", row, DrawDriveSign(row.Text("drv")[1]));
    // The axis under the load has a fixed size of 90, as the table gives none.
    for (const auto& row : aSource.Table("loadcases", QStringLiteral("id drv roll rise yoke")))
        add("ZD_IMGGLOBAL", row,
            DrawLoadCase({{row.Text("drv"), 90}, row.Number("roll"), row.Number("rise"), row.Int("yoke") != 0}));
    for (const auto& row : aSource.Table("motions", QStringLiteral("id width height fine name")))
        add("ZD_IMGGLOBAL", row, DrawMotion(row.Text("name"), {row.Int("width"), row.Int("height")}, row.Int("fine")));
    for (const auto& row : aSource.Table("signs", QStringLiteral("id ground name"))) {
        const QString ground = row.Text("ground");
        const QImage image =
            DrawSign(row.Text("name"), ground.isEmpty() ? QColor(Qt::transparent) : QColor('#' + ground));
        // Checked before add(), where a null image would be reported as missing PNG support.
        row.Check(!image.isNull(), QStringLiteral("sign \"%1\" is unknown").arg(row.Text("name")));
        add("ZD_IMGGLOBAL", row, image);
    }
}

QByteArray NewProductsPicture() {
    // Six types fill a grid of 2 by 3 parts: place 3 goes to column 1, row 1, at (303, 192).
    // QImage doesn't clear its pixels, so the number of types has to match the grid.
    const QSize part(303, 192);
    QImage image(2 * part.width(), 3 * part.height(), QImage::Format_RGB32);
    QPainter painter(&image);
    int place = 0;
    for (const char* drvTyp : {"1111", "2111", "1214", "4215", "3261", "9171"}) {
        painter.drawImage(place % 2 * part.width(), place / 2 * part.height(),
                          DrawAxis({QString::fromLatin1(drvTyp)}, part, 1));
        ++place;
    }
    // The painter has to let go of the image before it is saved.
    painter.end();
    return ToPng(image);
}
