#include "reports/TReportTemplate.h"

#include <QFile>
#include <QRegularExpression>
#include "core/Exceptions.h"
#include "database/TableDefinitions.h"

using namespace Qt::Literals::StringLiterals;

namespace {

const QString cLook = u" style size bold color align"_s;

// What each element may have, besides "above", "data" and "name".
const QHash<QString, QString> cAttributes{
    {u"report"_s, u"font size margins"_s},
    {u"style"_s, u"size bold color align"_s},
    {u"header"_s, {}},
    {u"footer"_s, {}},
    {u"page"_s, u"kind title landscape"_s},
    {u"notes"_s, {}},
    {u"section"_s, u"title"_s},
    {u"text"_s, cLook},
    {u"rows"_s, u"widths align styles pad lines"_s},
    {u"row"_s, u"flat"_s + cLook},
    {u"table"_s, u"head head-rows size group rules sums"_s},
    {u"col"_s, u"field caption width always"_s + cLook},
    {u"picture"_s, u"field width height align keep"_s},
    {u"columns"_s, u"widths gap"_s},
    {u"column"_s, {}},
    {u"each"_s, {}},
    {u"line"_s, u"color thick"_s},
    {u"space"_s, u"height"_s},
    {u"break"_s, {}},
};

class TCheck {
public:
    QStringList Faults;

    void Element(const QDomElement& aElement, QString aTable) {
        const QString tag = aElement.tagName();
        const auto attributes = cAttributes.constFind(tag);
        if (attributes == cAttributes.cend()) return Fault(aElement, u"element "_s + tag);
        const QStringList known = attributes->split(u' ') + QStringList{u"above"_s, u"data"_s, u"name"_s};
        for (int i = 0; i < aElement.attributes().count(); ++i)
            if (const QString name = aElement.attributes().item(i).nodeName(); !known.contains(name))
                Fault(aElement, tag + u" "_s + name);
        if (tag == u"page" && TReportTemplate::Kind(aElement) == TDocuType::DtNone)
            Fault(aElement, u"kind "_s + aElement.attribute(u"kind"_s));

        aTable = aElement.attribute(u"data"_s, aTable);
        if (const QString field = aElement.attribute(u"field"_s); !field.isEmpty()) {
            Column(aElement, field, aTable);
            if (const QString head = aElement.parentNode().toElement().attribute(u"head"_s);
                !head.isEmpty() && !aElement.hasAttribute(u"caption"_s))
                Column(aElement, field, head);
        }
        for (const QString& text :
             {aElement.attribute(u"title"_s), aElement.attribute(u"caption"_s), OwnText(aElement)})
            Text(aElement, text, aTable);
        for (auto e = aElement.firstChildElement(); !e.isNull(); e = e.nextSiblingElement()) Element(e, aTable);
    }

private:
    static QString OwnText(const QDomElement& aElement) {
        return aElement.firstChildElement().isNull() ? aElement.text() : QString();
    }
    void Text(const QDomElement& aElement, const QString& aText, const QString& aTable) {
        static const QRegularExpression reference(u"\\[([^\\]]*)\\]"_s);
        for (const auto& match : reference.globalMatch(aText))
            for (const QString& field : match.captured(1).split(u','))
                if (!field.trimmed().startsWith(u'#') && field.trimmed() != u"_")
                    Column(aElement, field.trimmed(), aTable);
    }
    void Column(const QDomElement& aElement, const QString& aField, const QString& aTable) {
        const TReportColumn at(aField, aTable);
        const auto* table = FindTableDefinition(at.Table);
        if (!table || table->File != TTableFile::Reports) return Fault(aElement, u"table "_s + at.Table);
        if (std::ranges::none_of(table->Columns,
                                 [&](const auto& a) { return a.Name.compare(at.Column, Qt::CaseInsensitive) == 0; }))
            Fault(aElement, u"column "_s + at.Table + u'.' + at.Column);
    }
    void Fault(const QDomElement& aElement, const QString& aWhat) {
        Faults.append(u"line %1: unknown %2"_s.arg(aElement.lineNumber()).arg(aWhat));
    }
};

}  // namespace

TReportColumn::TReportColumn(const QString& aField, const QString& aTableAtHand) {
    const auto dot = aField.indexOf(u'.');
    Table = dot < 0 ? aTableAtHand : aField.left(dot);
    Column = aField.mid(dot + 1);
}

TReportTemplate::TReportTemplate(const QString& aFile) {
    const auto fail = [&](const QString& aReason) { throw TSystem_Exception(aFile + u": "_s + aReason); };
    QFile file(aFile);
    if (!file.open(QIODevice::ReadOnly)) fail(file.errorString());
    QString error;
    int line = 0;
    if (!fDocument.setContent(&file, &error, &line)) fail(u"line %1: %2"_s.arg(line).arg(error));
    TCheck check;
    check.Element(Root(), {});
    if (!check.Faults.isEmpty()) fail(check.Faults.join(u", "_s));
}

TDocuType TReportTemplate::Kind(const QDomElement& aPage) {
    bool isKnown = false;
    const int kind =
        QMetaEnum::fromType<TDocuType>().keyToValue(aPage.attribute(u"kind"_s).toLatin1().constData(), &isKnown);
    return isKnown ? TDocuType(kind) : TDocuType::DtNone;
}
