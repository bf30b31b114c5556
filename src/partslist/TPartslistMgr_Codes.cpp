// The order codes of the items, and what they mean.
#include "core/ITranslateEngine.h"
#include "core/Numbers.h"
#include "core/Texts.h"
#include "database/IADSDatabase.h"
#include "model/ModelFunctions.h"
#include "partslist/OrderCodeDescription.h"
#include "partslist/TPartsListJQXItem.h"
#include "partslist/TPartslistMgr.h"

using namespace Qt::Literals::StringLiterals;
using enum TPartsListComponent;
using enum TOrderCodeType;

// ---- one code

QString TPartslistMgr::GetPartOrderCode(TOrderCodeType aOrderCodeType, TPartsListComponent aComponent) {
    const auto item = gPartsList->ItemFromPartslist(aComponent);
    if (!item) {
        const bool isContained = gPartsList->PartsListContains_Included(aComponent) != nullptr;
        return isContained ? gTranslateEngine->Translate(u"~Integrated_Part"_s) : QString();
    }
    if (aOrderCodeType == OtDetailed || !item->IsVantoCataloguePart) return item->OrderCode();
    return aOrderCodeType == OtResult ? item->ShownOrderCode() : item->OrderCodeSapQuzar;
}

QString TPartslistMgr::GetPartPartNo(TPartsListComponent aComponent) {
    const auto item = gPartsList->ItemFromPartslist(aComponent);
    return item ? item->PartNo : QString();
}

void TPartslistMgr::SetItemOrderCode(TOrderCodeType aOrderCodeType, IPartsListItem& aItem, const QString& aOrderCode) {
    if (aOrderCodeType == OtSapQuzar) {
        aItem.OrderCodeSapQuzar = aOrderCode;
        return;
    }
    QString code = aOrderCode;
    if (aItem.TypeOfComponent == PcAxis) code = CreateAxisSystemData(aOrderCode, aItem);
    if (aItem.TypeOfComponent == PcControl) CreateControllerSystemData(aItem, aOrderCode);
    if (aItem.TypeOfComponent == PcMotor) {
        CreateMotorSystemData(aItem);
        code = aItem.OrderCodeSapQuzar;
    }
    aItem.SetOrderCode(code);
    aItem.SetOrderCodeResultCaption(code);
}

// ---- the code of an axis

namespace {

// Puts the order code of an axis together as the pattern of its series says, and describes each part.
class TAxisOrderCode {
public:
    TAxisOrderCode(const QString& aCode, IPartsListItem& aItem, bool aIsStandardStroke)
        : fItem(aItem),
          fLines(aItem.Systemcode),
          fIsStandardStroke(aIsStandardStroke),
          fSegments(ReplaceCharsByLineBreak(u"-+"_s, aCode.toUpper()).split(LineBreak)),
          fCable(aCode.section(u'+', 1, 1)) {}

    QString Create() {
        const QString name = gDatabase->GetZd_Result()->ZylNameAsString();
        fSegments[0] = fItem.IsJQX() ? name + u"-JQX"_s : name;
        fLines.clear();
        IQuery_Intf& pattern = *gDatabase->GetZdPropCodeQuery();
        pattern.Query(u"SELECT * FROM ZD_PROPCODE WHERE NAME_ = ? ORDER BY POS_"_s, {fSegments[0]});
        for (int described = 0; !pattern.GetEof(); pattern.Next()) {
            const int position = pattern.Field_Get(u"POS_"_s).GetAsInteger();
            if (position == described) continue;  // one of the parts that may stand there did
            fText = pattern.Field_Get(u"DESC_"_s).GetAsString();
            const QString code = pattern.Field_Get(u"CODE_"_s).GetAsString().toUpper();
            if (code == fSegments[0]) {
                fCode = name;
                AddLine(name, fText);
                described = position;
            } else if (AddFeature(code) || AddSegment(code) || (code == cNothing && AddNothing())) {
                described = position;
            }
        }
        if (fSegments.mid(1).contains(u"0H"_s) && !fCode.isEmpty() && !fCode.section(u'-', 1).contains(u'H')) {
            Add(u"-0H"_s);
            AddLine(u"0H"_s, u" ~NoPresetValue"_s);
        }
        return fCode;
    }

private:
    static inline const QString cNothing = u"---"_s;  // a feature that the axis lacks: described, but not in the code

    void Add(const QString& aPart) { fCode += aPart; }
    void AddLine(const QString& aPart, const QString& aText) { fLines += aPart + u'=' + aText; }
    bool Add(const QString& aPart, const QString& aText) {
        Add(u'-' + aPart);
        AddLine(aPart, aText);
        return true;
    }
    QString NameOfLine(int aIndex) const { return fLines.value(aIndex).section(u'=', 0, 0); }

    // Parts that depend on the system. False: the code is none of these, or the system lacks the feature.
    bool AddFeature(const QString& aCode) {
        if (aCode == u"SIZE") return Add(GetActiveMechTable()->ZylDurchAsString(), fText);
        if (aCode == u"STROKE") return AddLength(fItem.OrderLength.Value, {});
        if (aCode == u"RESERVE") return AddLength(fIsStandardStroke ? 0 : ReserveAtEachEnd(), u"H"_s);
        if (aCode == u"PISTONLEN---" || aCode == u"SENSOR---") return AddNothing();
        if (aCode == u"PITCH") {
            const QString pitch = FloatToStrUS(MechValue(u"SPINDEL_ST"_s));
            return !fItem.IsScrew() || Add(pitch + u'P', u"%1 (%2 mm)"_s.arg(fText, pitch));
        }
        if (aCode == u"Q") return !fItem.IsScrew() || Add(aCode, fText);
        if (aCode == u"MOTOR" || aCode == u"AXIS_MOT") return Add(u"ST"_s, fText);
        if (aCode == u"CABLE") return AddCable();
        return AddOption(aCode);
    }

    double ReserveAtEachEnd() const {
        const bool isSeparate = fItem.StrokeCalcType == TStrokeCalcType::ScStrokeResSeparateProp;
        return std::max(0.0, isSeparate ? OrderedMillimetres(fItem.StrokeReserve.Value / 2) / 1000.0
                                        : fItem.StrokeReserveIntegrated);
    }

    bool AddLength(double aLength, const QString& aEnding) {
        const auto text = [&](double aMillimetres) { return QString::number(RoundHalfAwayFromZero(aMillimetres)); };
        const TUnitOfMeasure units = fItem.UnitOfMeasure();
        QString description = fText + u" [mm]"_s;
        if (units == TUnitOfMeasure::UnitNotSpecified) description.clear();
        const bool isStroke = aEnding.isEmpty();
        if ((units == TUnitOfMeasure::USA || units == TUnitOfMeasure::SI_USA) && (isStroke || aLength > 0))
            description +=
                (isStroke ? QString() : LineBreak) + u" (~%1 in)"_s.arg(FormatFloat(u"0.#"_s, aLength / 0.0254));
        return Add(text(aLength * 1000) + aEnding, description);
    }

    bool AddCable() {
        if (!fItem.IsJQX()) return true;
        const auto isLength = [](QChar aSign) { return aSign.isDigit() || aSign == u'.'; };
        const auto end = std::ranges::find_if_not(fCable, isLength) - fCable.begin();
        const QString length = fCable.left(end);
        QString ending = fCable.mid(end);
        static_cast<TPartsListJQXItem&>(fItem).CableLength = length;
        if (fCable.isEmpty()) return true;
        if (ending == u"E") ending = u"~SuitableForChainLinkTrunking, ~PlugStraight"_s;
        if (ending == u"EA") ending = u"~SuitableForChainLinkTrunking, ~PlugAngled"_s;
        Add(u'+' + fCable);
        AddLine(fCable, u"%1: %2 m, %3"_s.arg(fText, length, ending));
        return true;
    }

    bool AddOption(const QString& aCode) {
        IZD_Result& system = *gDatabase->GetZd_Result();
        const bool isClosedLoop = system.IsOrvaneControlMode();
        const bool hasBrake = gDatabase->GetMotDat()->Field_Get(u"MASSE_BREM_MOTDAT"_s).GetAsFloat() > 0;
        const double ratio = gDatabase->GetGtrDat()->TransmissionAsFloat();
        const bool hasGear = IsFloatGreater(ratio, 1);
        const QString gear = fText + u": "_s + GearRatioToStr(true, ratio);
        const struct {
            QString Code;
            bool IsPresent;
            QString Letter, Text;
        } options[] = {{u"CONTROL"_s, isClosedLoop, u"E"_s, fText},
                       {u"CONTROL---"_s, !isClosedLoop, cNothing, fText},
                       {u"BRAKE"_s, hasBrake, u"B"_s, fText},
                       {u"BRAKE---"_s, !hasBrake, cNothing, fText},
                       {u"BRAKE_B"_s, hasBrake, u"B"_s, fText},
                       {u"BRAKE_A"_s, !hasBrake, u"A"_s, fText},
                       {u"GEAR"_s, hasGear && fItem.ProductFamilyType() != TProductFamilyType::MtYPH_DCI, u"G"_s, gear},
                       {u"GEAR_B"_s, hasGear, u"A"_s, gear},
                       {u"GEAR_A"_s, !hasGear, u"A"_s, gear}};
        const auto option = std::ranges::find_if(
            options, [&](const auto& aOption) { return aOption.Code == aCode && aOption.IsPresent; });
        if (option == std::end(options)) return false;
        const bool isOneSegment = option->Letter == u"B" && NameOfLine(int(fLines.size()) - 1) == u"E";  // "EB"
        if (option->Letter != cNothing) Add(isOneSegment ? option->Letter : u'-' + option->Letter);
        AddLine(option->Letter, option->Text);
        return true;
    }

    // Parts that the configured code has itself.
    bool AddSegment(const QString& aCode) {
        if (aCode.isEmpty() || aCode == cNothing) return false;
        const QString ending = aCode.startsWith(u'+') ? aCode.mid(1) : aCode;
        for (const QString& segment : std::as_const(fSegments)) {
            const bool isHeavyDuty = aCode == u"HD" && fSegments[0] == u"KJT" && segment.startsWith(aCode);
            if (segment != ending && !isHeavyDuty) continue;
            Add((aCode == ending ? u'-' : u'+') + segment);
            AddLine(segment, fText);
            return true;
        }
        return false;
    }

    bool AddNothing() {
        const bool isConfigured = fText.contains(u"~ProductConfigurator", Qt::CaseInsensitive);
        AddLine(cNothing, isConfigured ? fText + u' ' + NameOfLine(0) : fText);
        return true;
    }

    IPartsListItem& fItem;
    QStringList& fLines;
    const bool fIsStandardStroke;
    QStringList fSegments;
    const QString fCable;  // segment of the motor cable: "2.5E"
    QString fCode, fText;  // so far; description of the present part
};

}  // namespace

QString TPartslistMgr::CreateAxisSystemData(const QString& aOrderCodeSapQuzar, IPartsListItem& aItem) {
    if (aOrderCodeSapQuzar.isEmpty()) {
        aItem.Systemcode.clear();
        return {};
    }
    const bool isStandardStroke = fOrderLength.OrderLengthSelectionType & TORDERLENGTH::cStandard;
    const QString code = TAxisOrderCode(aOrderCodeSapQuzar, aItem, isStandardStroke).Create();
    return code.isEmpty() ? aOrderCodeSapQuzar : code;
}

// ---- options

void TPartslistMgr::UpdateOrdercodeOptions(IPartsListItem& aItem) {
    TOrderCodeReader::ReadOrderCodeOptions(aItem, OrderLength());
    aItem.removeKMATWhensameFEHA();
    for (const auto& option : std::as_const(aItem.OrderCodeOptions))
        SetItemOrderCode(OtDetailed, *option, option->OrderCodeSapQuzar);
    if (aItem.IsJQX()) {
        QStringList& lengths = static_cast<TPartsListJQXItem&>(aItem).CableLengths;
        for (const auto& option : std::as_const(aItem.OrderCodeOptions))
            lengths += static_cast<const TPartsListJQXItem&>(*option).CableLength;
        lengths.removeDuplicates();
        std::ranges::sort(lengths, CompareStrAsFloat);
    }
    gDatabase->GetSapQuzarQuery()->Close();
}
