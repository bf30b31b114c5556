#include "exchange/TDocumentDump.h"

#include "core/Files.h"

static const QByteArray End = "</VantoCalcTool:SystemTool>";

TDocumentDump::TDocumentDump(TKind aKind, const QString& aFolder)
    : fStart(aKind == GuiPro ? "<SystemStructure " : "<VantoCalcTool:SystemStructure Id"),
      fFile(JoinPath(aFolder, aKind == GuiPro ? QStringLiteral("GuiPro.xml") : QStringLiteral("RadEdo.xml"))) {
    fFile.open(QIODevice::WriteOnly);
}

void TDocumentDump::Add(const QByteArray& aDocument) {
    const qsizetype start = aDocument.indexOf(fStart), end = aDocument.lastIndexOf(End);
    if (!fFile.isOpen() || start < 0 || end < start) return;
    const qsizetype from = std::exchange(fIsFirst, false) ? 0 : start;
    fFile.write(aDocument.constData() + from, end - from);
}

bool TDocumentDump::Commit() {
    if (!fIsFirst) fFile.write(End);
    return fFile.commit();
}
