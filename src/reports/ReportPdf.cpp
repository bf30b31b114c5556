#include "reports/ReportPdf.h"

#include <QBuffer>
#include <QDateTime>
#include <QPageLayout>
#include <QPainter>
#include <QPdfWriter>
#include <QXmlStreamWriter>

using namespace Qt::Literals::StringLiterals;

// Qt has no setters for author, subject and keywords, and what is set here replaces all that it would write itself.
static QByteArray Metadata(const TPdfProperties& aProperties) {
    const QString rdf = u"http://www.w3.org/1999/02/22-rdf-syntax-ns#"_s, dc = u"http://purl.org/dc/elements/1.1/"_s;
    const QString xmp = u"http://ns.adobe.com/xap/1.0/"_s, pdf = u"http://ns.adobe.com/pdf/1.3/"_s;
    const QString pdfaid = u"http://www.aiim.org/pdfa/ns/id/"_s;
    QByteArray packet;
    QXmlStreamWriter xml(&packet);
    xml.writeProcessingInstruction(u"xpacket"_s, u"begin=\"\uFEFF\" id=\"W5M0MpCehiHzreSzNTczkc9d\""_s);
    xml.writeNamespace(u"adobe:ns:meta/"_s, u"x"_s);
    xml.writeStartElement(u"adobe:ns:meta/"_s, u"xmpmeta"_s);
    xml.writeNamespace(rdf, u"rdf"_s);
    xml.writeStartElement(rdf, u"RDF"_s);
    const auto describe = [&](const QString& aNamespace, const QString& aPrefix, auto aWrite) {
        xml.writeNamespace(aNamespace, aPrefix);
        xml.writeStartElement(rdf, u"Description"_s);
        xml.writeAttribute(rdf, u"about"_s, {});
        aWrite();
        xml.writeEndElement();
    };
    const auto list = [&](const QString& aName, const QString& aKind, const QString& aText) {
        xml.writeStartElement(dc, aName);
        xml.writeStartElement(rdf, aKind);
        xml.writeStartElement(rdf, u"li"_s);
        if (aKind == u"Alt") xml.writeAttribute(u"xml:lang"_s, u"x-default"_s);
        xml.writeCharacters(aText);
        for (int i = 0; i < 3; ++i) xml.writeEndElement();
    };
    describe(pdfaid, u"pdfaid"_s, [&] {
        xml.writeTextElement(pdfaid, u"part"_s, u"1"_s);
        xml.writeTextElement(pdfaid, u"conformance"_s, u"B"_s);
    });
    describe(dc, u"dc"_s, [&] {
        list(u"title"_s, u"Alt"_s, aProperties.Title);
        list(u"creator"_s, u"Seq"_s, aProperties.Author);
        list(u"description"_s, u"Alt"_s, aProperties.Subject);
    });
    describe(xmp, u"xmp"_s, [&] {
        const QString now = QDateTime::currentDateTime()
                                .toOffsetFromUtc(QDateTime::currentDateTime().offsetFromUtc())
                                .toString(Qt::ISODate);
        xml.writeTextElement(xmp, u"CreatorTool"_s, aProperties.Creator);
        xml.writeTextElement(xmp, u"CreateDate"_s, now);
        xml.writeTextElement(xmp, u"ModifyDate"_s, now);
    });
    describe(pdf, u"pdf"_s, [&] {
        xml.writeTextElement(pdf, u"Producer"_s, u"Qt "_s + QString::fromLatin1(qVersion()));
        xml.writeTextElement(pdf, u"Keywords"_s, aProperties.Keywords);
    });
    xml.writeEndElement();
    xml.writeEndElement();
    xml.writeProcessingInstruction(u"xpacket"_s, u"end=\"w\""_s);
    return packet;
}

static QPageLayout PageLayoutOf(const TReportPage& aPage) {
    return QPageLayout(QPageSize(QPageSize::A4),
                       aPage.Size.width() > aPage.Size.height() ? QPageLayout::Landscape : QPageLayout::Portrait,
                       QMarginsF());
}

QByteArray CreatePdf(const TReportDocument& aDocument, const TPdfProperties& aProperties,
                     const TReportSteps& aProgress) {
    QBuffer file;
    file.open(QIODevice::WriteOnly);
    QPdfWriter writer(&file);
    writer.setPdfVersion(QPagedPaintDevice::PdfVersion_A1b);
    writer.setResolution(600);
    writer.setTitle(aProperties.Title);
    writer.setCreator(aProperties.Creator);
    writer.setDocumentXmpMetadata(Metadata(aProperties));
    if (!aDocument.Pages.isEmpty()) writer.setPageLayout(PageLayoutOf(aDocument.Pages[0]));
    QPainter painter(&writer);
    for (int i = 0; i < aDocument.Pages.size(); ++i) {
        if (aProgress) aProgress(i, aDocument.Pages.size());
        if (i > 0) {
            writer.setPageLayout(PageLayoutOf(aDocument.Pages[i]));
            writer.newPage();
        }
        painter.save();
        painter.scale(writer.logicalDpiX() / 25.4, writer.logicalDpiY() / 25.4);
        aDocument.Paint(painter, i);
        painter.restore();
    }
    painter.end();
    return file.data();
}
