#include "partslist/OrderCodeDescription.h"

#include "core/Exceptions.h"
#include "core/ILogging.h"
#include "core/ITranslateEngine.h"
#include "core/ProductFamilies.h"
#include "core/Texts.h"
#include "database/IADSDatabase.h"

using namespace Qt::Literals::StringLiterals;

namespace {

bool HasFeatures(int aMotTyp) { return aMotTyp == Stepper || aMotTyp == ServoAC || aMotTyp == ServoEC; }

QStringList Segments(const QString& aCode) { return ReplaceCharsByLineBreak(u"-+"_s, aCode).split(LineBreak); }

// WNKD motors name size and length in a code of its own.
bool HasOwnLengthCode(const QString& aSeries) {
    return GetMotorProductFamilyType(aSeries, false) == TProductFamilyType::MtWNKD_AS;
}

}  // namespace

std::optional<TMotorParameter> CreateMotorParameter(const QString& aMotorName, int aMotTyp) {
    if (aMotorName.isEmpty()) throw TEmptyMotorName_Exception(u"mot name is empty"_s);
    if (!HasFeatures(aMotTyp)) throw TMotTypNotFound_Exception(u"invalid mot typ"_s);
    if (aMotorName.contains(gTranslateEngine->Translate(u"~integrated"_s), Qt::CaseInsensitive)) return {};
    const QStringList parts = Segments(aMotorName);
    const QString tooShort = u"mot name is too short '"_s + aMotorName + u'\'';
    if (parts.size() < 3) throw TMotorNameTooShort_Exception(tooShort);
    if (parts.size() < 4)
        throw TCreateMotorParameter_Exception(tooShort + LineBreak + u"error while creating motor parameters"_s);
    TMotorParameter motor{parts[0] + u'-' + parts[1], parts[2], parts[3], {}, {}};
    if (aMotTyp != ServoAC) {
        motor.LastOption = parts.value(4);
    } else if (!HasOwnLengthCode(motor.Series)) {
        motor.Option = parts.value(4);
        motor.LastOption = parts.value(5);
    }
    return motor;
}

// --- system data

namespace {

// Descriptions of the features of a motor type. Codes of characters inside a segment begin with "~".
class TFeatures {
public:
    TFeatures(int aMotTyp, QStringList& aLines) : fMotTyp(aMotTyp), fLines(aLines) {
        const auto query = gDatabase->CreateQuery();
        query->Query(u"SELECT * FROM ZD_PROPCODEID"_s);
        for (; !query->GetEof(); query->Next()) {
            const auto number = [&](const QString& aColumn) {
                return query->Field_Get(aColumn, u"0"_s).GetAsInteger();
            };
            fRows.append({query->Field_Get(u"id_PROPCODEID"_s).GetAsString(),
                          query->Field_Get(u"value_PROPCODEID"_s).GetAsString(), number(u"quzar_tab_PROPCODEID"_s),
                          number(u"type_PROPCODEID"_s), number(u"position_PROPCODEID"_s)});
        }
    }

    void AddLine(const QString& aCode, const QString& aText) { fLines += aCode + u'=' + aText; }

    // A feature that is a segment, or a part of one with a place of its own. aOnlyOwnType: not those of other motors.
    bool Add(const QString& aCode, bool aOnlyOwnType = false) {
        return AddFirst(aCode, [&](const TRow& r) {
            return r.Id == aCode && r.Tab == QzMotor && (!aOnlyOwnType || r.Type == fMotTyp);
        });
    }
    bool AddWithType(const QString& aCode) { return Add(aCode, true) || Add(aCode); }

    // Any other segment: as a whole, else in pairs and single characters.
    void AddSegment(const QString& aSegment, const QString& aOrderCode) {
        if (AddFirst(
                aSegment, [&](const TRow& r) { return r.Id == aSegment && r.Tab == 0 && r.Position == 0; }, false))
            return;
        QStringList left;
        int singles = 0;
        for (int i = 0; i < aSegment.size();) {
            const QString pair = aSegment.mid(i, 2), single = aSegment.mid(i, 1);
            if (pair.size() == 2 && aSegment.indexOf(pair) == i && AddGroup(pair)) {
                i += 2;
                continue;
            }
            if (!AddSingle(single, ++singles)) left += single;
            ++i;
        }
        if (!left.isEmpty() && gLogging)
            gLogging->Warn(TPropCodesLeftException(aOrderCode + LineBreak +
                                                   u"The following prop codes have not been processed: "_s + LineBreak +
                                                   left.join(LineBreak)));
    }

private:
    struct TRow {
        QString Id, Text;
        int Tab, Type, Position;  // 0: any
    };

    template<class F>
    bool AddFirst(const QString& aCode, F aFits, bool aIsLogged = true) {
        const auto row = std::find_if(fRows.begin(), fRows.end(), aFits);
        if (row != fRows.end())
            AddLine(aCode, row->Text);
        else if (aIsLogged && gLogging)
            gLogging->Error(TCreateMotorSystemData_Exception(u"no description for feature of ordercode found: '"_s +
                                                             aCode + u'\''));
        return row != fRows.end();
    }

    bool AddGroup(const QString& aGroup) {
        const auto isGroup = [&](const TRow& r) { return r.Id == u'~' + aGroup && r.Tab == QzMotor; };
        return AddFirst(
                   aGroup, [&](const TRow& r) { return isGroup(r) && r.Type == fMotTyp; }, false) ||
               AddFirst(aGroup, isGroup, false);
    }

    // A character can mean something else at each place; aNumber counts the single characters of the segment.
    bool AddSingle(const QString& aSign, int aNumber) {
        QVector<TRow> rows;
        for (const TRow& row : std::as_const(fRows))
            if (row.Id == u'~' + aSign && row.Tab == QzMotor) rows.append(row);
        const bool hasPlaces = fMotTyp != ServoEC && rows.size() > 1 && aNumber > 1 &&
                               std::any_of(rows.begin(), rows.end(), [](const TRow& r) { return r.Position != 0; });
        const int position = hasPlaces ? aNumber : 0;
        const auto fits = [&](int aType) {
            return [=](const TRow& r) {
                return r.Id == u'~' + aSign && r.Tab == QzMotor && r.Type == aType && r.Position == position;
            };
        };
        return AddFirst(aSign, fits(fMotTyp), false) || AddFirst(aSign, fits(0));
    }

    int fMotTyp;
    QStringList& fLines;
    QVector<TRow> fRows;
};

}  // namespace

void CreateMotorSystemData(IPartsListItem& aPartsListItem) {
    if (aPartsListItem.Integrated) return;
    const QString& code = aPartsListItem.OrderCodeSapQuzar;
    Require(!code.isEmpty(), u"no valid motor order code in CreateMotorSystemData"_s);
    aPartsListItem.Systemcode.clear();
    const int motTyp = aPartsListItem.MotorType.digitValue();
    if (!HasFeatures(motTyp)) return;

    QStringList segments = Segments(code);
    const QString series = segments.mid(0, 2).join(u'-');
    segments = segments.mid(2);
    segments.removeAll(u"..."_s);  // still to be chosen
    Require(segments.size() > 0, u"order code too short in order to get SIZE"_s);
    Require(segments.size() > 1, u"order code too short in order to get TORQUE (not DC motors)"_s);
    Require(segments.size() > 2 || motTyp != ServoAC, u"order code too short in order to get VOLTAGE (AC motors)"_s);

    TFeatures features(motTyp, aPartsListItem.Systemcode);
    features.AddLine(series, aPartsListItem.GetMotorDesignation());
    features.AddLine(CopyToNthChar(segments.takeFirst(), u"S"_s, 1), u"~FlangeSize"_s);
    const QString length = segments.takeFirst();
    if (HasOwnLengthCode(series)) {
        features.Add(length);
    } else {
        for (int i = 0; i < std::min<int>(length.size(), 3); ++i)
            if (i < 2 || length.size() == 3) features.Add(length.mid(i, 1), i == 2);
    }
    if (motTyp == ServoAC) features.AddWithType(segments.takeFirst());
    for (const QString& segment : std::as_const(segments)) features.AddSegment(segment, code);
}

void CreateControllerSystemData(IPartsListItem& aController, const QString& aOrderCode) {
    aController.Systemcode.clear();
    const QString variant = aOrderCode.section(u'-', -1);
    const auto meaning = gDatabase->CreateQuery();
    meaning->Query(
        u"SELECT value_PROPCODEID FROM ZD_PROPCODEID WHERE id_PROPCODEID = ? AND "
        "COALESCE(quzar_tab_PROPCODEID, '') IN ('', 0, ?)"_s,
        {variant, int(QzController)});
    if (meaning->RecordCount() == 0) return;
    aController.Systemcode = {aOrderCode.section(u'-', 0, -2) + u"=~Controller"_s,
                              variant + u'=' + meaning->Field_Get(u"value_PROPCODEID"_s).GetAsString()};
}
