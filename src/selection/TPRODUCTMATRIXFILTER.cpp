#include "selection/TPRODUCTMATRIXFILTER.h"

#include "core/ProductFamilies.h"
#include "core/TProgramStatus.h"
#include "database/IADSDatabase.h"
#include "model/Products.h"
#include "model/TProductFilter_Input.h"
#include "selection/TFilterManager.h"
#include "selection/TLinearProductSelection.h"

using namespace Qt::Literals::StringLiterals;

using enum TProductMatrixLine::TColour;

// Guides that differ only by a cover share a row, unless the input asks for protected ones.
static QString SharedRow(const QString& aGuide) {
    static const QHash<QString, QString> shared{{u"14"_s, u"12"_s}, {u"17"_s, u"11"_s}, {u"24"_s, u"22"_s},
                                                {u"27"_s, u"21"_s}, {u"37"_s, u"31"_s}, {u"47"_s, u"41"_s}};
    return shared.value(aGuide);
}

static QString RowOf(const QString& aGuide) {
    const QString shared = SharedRow(aGuide);
    const int ownRow = aGuide.endsWith(u'4') ? 8 | 16 : 8;
    return shared.isEmpty() || (gProductFilter_Input->GuideDesign & ownRow) == ownRow ? aGuide : shared;
}

// Calls aUse(family, guide digits, size) for what the axis-data query holds.
template<class F>
static void ForEachAxis(F aUse) {
    IQuery_Intf& axes = *gDatabase->GetZD_AxisDataQuery();
    for (axes.First(); !axes.GetEof(); axes.Next())
        aUse(axes.Field_Get(u"ZYL_NAME_MECHDATA"_s).GetAsString(),
             axes.Field_Get(u"DRV_TYP_MECHDATA"_s).GetAsString().mid(2, 2),
             axes.Field_Get(u"ZYL_DURCH_MECHDATA"_s).GetAsInteger());
}

void TPRODUCTMATRIXFILTER::CreateProductMatrix() {
    gFilterManager->LinearProductSelection().ReadAxisProductMatrix(false);
    TProductMatrixLine header{u" ~ProductCategories"_s, u" ~Guide"_s, {}, {}};
    QHash<QString, QVector<TProductMatrixLine>> families;
    ForEachAxis([&](const QString& aFamily, const QString& aGuide, int aSize) {
        header.fSizes[aSize] = White;
        const QString row = RowOf(aGuide);
        auto& lines = families[aFamily];
        auto line = std::find_if(lines.begin(), lines.end(), [&](const auto& aLine) { return aLine.DrvTyp == row; });
        if (line == lines.end()) line = lines.insert(line, {aFamily, ReadGuideDesignation(aFamily, row), row, {}});
        line->fSizes[aSize] = Offered;
    });
    fProductMatrixSmallDict = {header};
    for (const auto& actuator : gProducts->GetActuatorsOnly())
        fProductMatrixSmallDict += families.value(actuator->Name);
    fSelFilterAxisSizes.clear();
    for (const int size : header.fSizes.keys()) fSelFilterAxisSizes += QString::number(size);
}

QString TPRODUCTMATRIXFILTER::ReadGuideDesignation(const QString& aFamily, const QString& aCode) {
    const auto query = gDatabase->CreateQuery();
    query->Query(u"SELECT TEXT FROM ZD_DRVTYP_TRANSLATION WHERE DRV_TYP LIKE ? AND Abbreviated = 0"_s, {u'%' + aCode});
    const QString text = query->RecordCount() == 1 ? query->Field_Get(u"TEXT"_s).GetAsString() : QString();
    if (text.isEmpty()) return QString::number(aCode.toInt());
    const QString guideUnit = GetExtGuideSeriesForActuator(aFamily);
    return text == u"15" && !guideUnit.isEmpty() ? text + u", "_s + guideUnit : text;
}

void TPRODUCTMATRIXFILTER::UpdateProductMatrix() {
    gProgramStatus.IsFilterAllowed = true;
    for (auto& line : fProductMatrixSmallDict)
        if (!line.DrvTyp.isEmpty())
            for (int& colour : line.fSizes) colour = Offered;
    ForEachAxis([this](const QString& aFamily, const QString& aGuide, int aSize) {
        for (auto& line : fProductMatrixSmallDict)
            if (aSize != 0 && line.ProductFamily == aFamily &&
                (line.DrvTyp == aGuide || line.DrvTyp == SharedRow(aGuide)))
                line.fSizes[aSize] = Remaining;
    });
}
