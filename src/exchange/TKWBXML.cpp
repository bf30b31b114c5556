#include "exchange/TKWBXML.h"

#include <QXmlStreamWriter>

#include "core/Files.h"
#include "core/ITranslateEngine.h"
#include "core/Numbers.h"
#include "core/Texts.h"
#include "model/TMotionTask.h"
#include "model/TProductFilter_Input.h"
#include "partslist/TBillOfMaterials.h"

using namespace Qt::Literals::StringLiterals;

static void WriteTexts(QXmlStreamWriter& aXml, const QString& aText) {
    for (const auto& element : {u"Texts"_s, u"Text"_s, u"Descriptions"_s, u"Description"_s})
        aXml.writeStartElement(element);
    aXml.writeAttribute(u"ISOLang"_s, {});
    aXml.writeTextElement(u"Short"_s, aText);
    for (int i = 0; i < 4; ++i) aXml.writeEndElement();
}

static void BeginList(QXmlStreamWriter& aXml) {
    aXml.writeStartElement(u"BoM"_s);
    aXml.writeAttribute(u"type"_s, u"K"_s);
    aXml.writeStartElement(u"BoM_Items"_s);
}

static void EndList(QXmlStreamWriter& aXml) {
    aXml.writeEndElement();
    aXml.writeEndElement();
}

void TKWBXML::WriteGeneral(QXmlStreamWriter& aXml, const QString& aQuantity) {
    aXml.writeStartElement(u"General"_s);
    aXml.writeTextElement(u"PosNo"_s, QString::number(fPosition += 10));
    if (!aQuantity.isEmpty()) aXml.writeTextElement(u"Quantity"_s, QString::number(StrToInt(aQuantity)));
    aXml.writeEndElement();
}

void TKWBXML::WriteItemText(QXmlStreamWriter& aXml, const QString& aText, const QString& aQuantity) {
    aXml.writeStartElement(u"Item_Text"_s);
    WriteGeneral(aXml, aQuantity);
    WriteTexts(aXml, aText);
    aXml.writeEndElement();
}

static QString Designation(const IPartsListItem& aItem) { return gTranslateEngine->Translate(aItem.Designation); }

void TKWBXML::BeginItemVanto(QXmlStreamWriter& aXml, const IPartsListItem& aItem) {
    aXml.writeStartElement(u"Item_Vanto"_s);
    aXml.writeTextElement(u"MatNo"_s, aItem.PartNo);
    WriteGeneral(aXml, aItem.Quantity);
    WriteTexts(aXml, Designation(aItem));
    aXml.writeStartElement(u"SAP_Configuration"_s);
    aXml.writeTextElement(u"OrderCode_01"_s, aItem.OrderCode());
    aXml.writeTextElement(u"OrderCode_02"_s, {});
    aXml.writeEndElement();
    aXml.writeStartElement(u"External_Configuration"_s);
}

static void EndItemVanto(QXmlStreamWriter& aXml) {
    aXml.writeEndElement();
    aXml.writeEndElement();
}

// How the drive is mounted, in radians.
static void WriteAttributes(QXmlStreamWriter& aXml) {
    const TMotionTask& task = *gMotionTask_Input;
    const bool isRadial = task.ApplicationType != TApplicationType::AtRot && gProductFilter_Input->IsGuideAllowed;
    aXml.writeStartElement(u"ConfigAttributes"_s);
    for (const auto& [name, value, isKnown] : {std::tuple(u"AssemblyPosAxial"_s, &task.AssemblyPosAxial, true),
                                               std::tuple(u"AssemblyPosRadial"_s, &task.AssemblyPosRadial, isRadial)}) {
        aXml.writeStartElement(u"ConfigAttribute"_s);
        if (isKnown) {
            aXml.writeStartElement(u"Values"_s);
            aXml.writeTextElement(u"Value"_s, FloatToStr(value->Value));
            aXml.writeEndElement();
            aXml.writeTextElement(u"Name"_s, name);
        }
        aXml.writeEndElement();
    }
    aXml.writeEndElement();
}

void TKWBXML::CreateXml() {
    fText.clear();
    fPosition = 0;
    QXmlStreamWriter xml(&fText);
    xml.setAutoFormatting(true);
    xml.writeStartElement(u"Items"_s);
    xml.writeStartElement(u"Item_Vanto"_s);
    xml.writeTextElement(u"MatNo"_s, u"xxx"_s);
    xml.writeStartElement(u"External_Configuration"_s);
    const auto drive = gPartsList->ItemFromPartslist(TPartsListComponent::PcAxis);
    if (drive) {
        BeginList(xml);
        if (const QString text = Designation(*drive); !text.isEmpty()) WriteItemText(xml, text, drive->Quantity);
        BeginItemVanto(xml, *drive);
        WriteAttributes(xml);
    }
    const int first = drive ? 1 : 0;  // it is the first item
    if (gPartsList->Count() > first) {
        BeginList(xml);
        WriteItemText(xml, u"Drive package"_s, gPartsList->getItem(first)->Quantity);
        for (int i = first; i < gPartsList->Count(); ++i) {
            BeginItemVanto(xml, *gPartsList->getItem(i));
            EndItemVanto(xml);
        }
        EndList(xml);
    }
    if (drive) {
        EndItemVanto(xml);
        EndList(xml);
    }
    xml.writeEndDocument();  // and all elements that are open
}

// Without a declaration a reader may take the bytes for either encoding: characters beyond ASCII become references.
QString TKWBXML::saveXml(const QString& aFileName) const {
    QString text;
    for (const uint character : fText.toUcs4())
        text += character < 128 ? QString(QChar(character)) : u"&#%1;"_s.arg(character);
    TFileWriter file;
    if (!file.Initialize(aFileName, true)) return file.Error();
    file.WriteNoTimestamp(text.trimmed().replace(u'\n', LineBreak), true);
    return file.Commit() ? QString() : file.Error();
}
