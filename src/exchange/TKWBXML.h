#pragma once

#include <QString>

class QXmlStreamWriter;
class TPARTSLISTITEM;

// The parts list as the document that the quotation system reads: one configured drive with its parts in nested lists.
class TKWBXML {
public:
    void CreateXml();  // of gPartsList; raises TConversion_Exception when a quantity is no whole number
    [[nodiscard]] QString saveXml(const QString& aFileName) const;  // "": saved, else the reason with the file's name
    const QString& Text() const { return fText; }

private:
    void WriteGeneral(QXmlStreamWriter& aXml, const QString& aQuantity);
    void WriteItemText(QXmlStreamWriter& aXml, const QString& aText, const QString& aQuantity);
    void BeginItemVanto(QXmlStreamWriter& aXml, const TPARTSLISTITEM& aItem);  // stays open in its configuration

    QString fText;
    int fPosition = 0;  // the last one given
};
