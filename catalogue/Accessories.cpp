/*
 * Fills the product file with accessories and cables, their features and the main articles they
 * belong to. Accessories are first collected from the source rows and appended to the article
 * list, and only then matched against that list, so an accessory can belong to another accessory.
 * Cables come last and are matched against the same list, but don't join it. Part numbers come
 * from the source row or from the shared number source, and feature texts are stored once and
 * referred to by an id.
 */
#include "catalogue/Ordering.h"
#include "core/ProductFamilies.h"

using namespace Qt::StringLiterals;

namespace {

class TWriter {
public:
    TWriter(TProductFile& aFile, const std::vector<TOrderArticle>& aArticles, TNumbers& aNumbers)
        : fFile(aFile), fArticles(aArticles), fNumbers(aNumbers) {}

    void AddAccessories(const TSourceRow& aRow) {
        QStringList lengths = aRow.List("lengths");
        // One empty length gives a single pass: WithLength then leaves the code as it is and
        // AddFeatures writes no cable length.
        if (lengths.isEmpty()) lengths.append(u""_s);
        for (const QString& length : lengths) {
            const QString code = WithLength(aRow.Text("code"), length);
            // A number in the row is used for all its lengths, so it suits a row with one length
            // at most. Otherwise the number is asked for with the code including its length.
            const QString number = aRow.Text("number").isEmpty() ? Number(code) : aRow.Text("number");
            AddFeatures(number, length);
            // A feature is name=value with "_" for a space: "A=b_c=d" gives the name "A" and the
            // value "b c=d", since only the first "=" divides.
            for (const QString& feature : aRow.List("features", ';'))
                AddFeature(number, feature.section('=', 0, 0), feature.section('=', 1).replace('_', ' '));
            fArticles.push_back({code, number});
            fAccessories.push_back({aRow, fArticles.back()});
        }
    }

    // Needs the finished article list. The row's "for" decides on the match, and one accessory
    // gets a row for each article that fits.
    void AllocateAccessories() {
        for (const auto& [row, accessory] : fAccessories)
            for (const TOrderArticle& article : fArticles)
                if (Fits(row.List("for"), article))
                    Allocate(article, accessory.PartNumber, accessory.Code, row.Text("key"));
    }

    void WriteCables(const TSourceRow& aRow, const TProducts& aProducts) {
        const QStringList series = aRow.List("motors");
        for (const QString& name : series)
            if (name != u"NotRelevant") aProducts.CheckSeries(aRow, name);
        const QString code = aRow.Text("code"), key = aRow.Text("key"), sizes = aRow.Text("sizes"),
                      system = aRow.Text("system");
        const QString kind = TProductTranslations::GetProductTypeByDesignation('~' + key);
        for (const QString& length : {u"1.5"_s, u"2.5"_s, u"5"_s, u"7"_s, u"10"_s, u"15"_s, u"20"_s, u"25"_s}) {
            const QString whole = WithLength(code, length), number = Number(whole);
            for (const QString& name : series)
                fFile.AddRow("ZD_CONNPARTS", {number, kind, aRow.Int("typ"), name, sizes, aRow.Text("controllers"),
                                              system, whole, LengthText(length)});
            for (const TOrderArticle& article : fArticles) {
                const TMotor* motor = article.Motor;
                // The fifth part of the code and all behind it: "A-B-C-D-SE1" gives "SE1".
                const bool closedLoop = article.Code.section('-', 4).startsWith(u"SE");
                // A motor of type 1 fits whatever its series, but needs the "SE" part unless the
                // system is "NotRelevant". For other types the series must be listed and the
                // system has no say. Sizes are compared whole: "40/60" fits the flange "60", not
                // "6".
                if (motor && motor->Type == aRow.Int("typ") && (motor->Type == 1 || series.contains(motor->Series)) &&
                    (sizes == u"NotRelevant" || sizes.split('/').contains(motor->Text("FLANSCH"))) &&
                    (motor->Type != 1 || system == u"NotRelevant" || closedLoop))
                    Allocate(article, number, whole, key);
            }
            AddFeatures(number, length);
            AddFeature(number, u"CableAttribute"_s, u"~SuitableForChainLinkTrunking"_s);
        }
    }

private:
    static QString LengthText(const QString& aLength) { return aLength + u" m"_s; }

    static QString WithLength(const QString& aCode, const QString& aLength) {
        return aLength.isEmpty() ? aCode : aCode + '-' + aLength;
    }

    QString Number(const QString& aCode) { return QString::number(fNumbers.Of(u"8"_s, aCode, 8000001)); }

    // One matching entry is enough, and an empty list fits nothing. Without an axis the
    // construction is a null character, so "linear", "gantry" and "rotary" all fail. Other texts
    // are compared with the start of the order code.
    static bool Fits(const QStringList& aFor, const TOrderArticle& aArticle) {
        return std::ranges::any_of(aFor, [&](const QString& aText) {
            const QChar construction = aArticle.Axis ? aArticle.Axis->DrvTyp[0] : QChar();
            if (aText == u"linear") return aArticle.Axis && construction != '9' && aArticle.Axis->Series != u"VMUB";
            if (aText == u"gantry") return construction == '1';
            if (aText == u"rotary") return construction == '9';
            return aArticle.Code.startsWith(aText);
        });
    }

    void Allocate(const TOrderArticle& aMain, const QString& aNumber, const QString& aCode, const QString& aKey) {
        // Only the first two parts of the main code are written: "VRZ-80-500" gives "VRZ-80".
        fFile.AddRow("ZD_ACCESSORIES", {aMain.PartNumber, aMain.Code.section('-', 0, 1), aNumber, aCode, '~' + aKey});
    }

    // Without any listed feature an accessory never appears.
    void AddFeatures(const QString& aNumber, const QString& aLength) {
        AddFeature(aNumber, u"MaterialsNote"_s, u"RoHS"_s);
        if (!aLength.isEmpty()) AddFeature(aNumber, u"CableLength"_s, LengthText(aLength));
    }

    void AddFeature(const QString& aNumber, const QString& aName, const QString& aValue) {
        // The lookup inserts a new value with 0, which marks it as not yet written. The size then
        // already counts it, so ids run 1, 2, 3. Features with different names but the same value
        // share an id.
        int& id = fValues[aValue];
        if (!id) fFile.AddRow("ZD_ACCFEATURESID", {id = int(fValues.size()), aValue});
        fFile.AddRow("ZD_ACCFEATURES", {id, aNumber, '~' + aName});
    }

    TProductFile& fFile;
    std::vector<TOrderArticle> fArticles;  // accessories join them: some have accessories of their own
    // Holds references to the source rows, so these must live until AllocateAccessories is done.
    // The articles are copies, which matters because fArticles moves its elements when it grows.
    std::vector<std::pair<const TSourceRow&, TOrderArticle>> fAccessories;
    QHash<QString, int> fValues;
    TNumbers& fNumbers;
};

}  // namespace

void WriteAccessories(TProductFile& aFile, const TSourceTables& aSource, const TProducts& aProducts,
                      const std::vector<TOrderArticle>& aArticles, TNumbers& aNumbers) {
    TWriter writer(aFile, aArticles, aNumbers);
    for (const auto& row : aSource.Table("accessories", u"code key for lengths number features"_s))
        writer.AddAccessories(row);
    // Not inside the loop: an accessory may fit one that a later row adds.
    writer.AllocateAccessories();
    for (const auto& row : aSource.Table("cables", u"code key typ motors sizes controllers system"_s))
        writer.WriteCables(row, aProducts);
}
