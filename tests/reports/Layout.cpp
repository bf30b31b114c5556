#include "core/Exceptions.h"
#include "core/ITranslateEngine.h"
#include "database/TableDefinitions.h"
#include "reports/ReportPdf.h"
#include "reports/TReportLayout.h"
#include "reports/TReportPreview.h"
#include "views/TDialogs.h"

#include <QFile>
#include <QGraphicsView>
#include <QPainter>
#include <QPicture>
#include <QScrollBar>
#include <QTemporaryDir>
#include <QTest>

using namespace Qt::Literals::StringLiterals;

namespace {

const QString cTemplate = QStringLiteral(TEMPLATE);

// Every column of every report table holds a text of its own; aLonger makes them wrap.
TReportData EverythingFilled(int aRows, const QString& aLonger) {
    TReportData data;
    for (const auto& definition : TableDefinitions()) {
        if (definition.File != TTableFile::Reports) continue;
        const bool hasOneRow = definition.Name.contains(u"Head") || definition.Columns.size() > 40 ||
                               definition.Name == u"ZD_ReportImages" || definition.Name == u"ZD_CoverSheet" ||
                               definition.Name == u"ZD_DiagramData";
        for (int row = 0; row < (hasOneRow ? 1 : aRows); ++row) {
            TReportData::TRow values;
            for (const auto& [name, type] : definition.Columns) {
                if (type == u"BLOB") {
                    const auto paint = [](QPainter& a, const QRectF& aPlace) { a.fillRect(aPlace, Qt::lightGray); };
                    values.insert(name.toLower(), QVariant::fromValue(TReportPicture{{200, 100}, paint}));
                } else {
                    values.insert(name.toLower(), u"%1%2%3"_s.arg(name.left(4)).arg(row).arg(aLonger));
                }
            }
            data.Add(definition.Name, values);
        }
    }
    return data;
}

TReportRun Only(TDocuType aKind) {
    TReportRun run;
    run.SetPageVisible(aKind, true);
    return run;
}

TReportRun AllDocuments() {
    TReportRun run;
    for (int kind = 0; kind < int(TDocuType::DtNone); ++kind) run.SetPageVisible(TDocuType(kind), true);
    return run;
}

QStringList MisplacedItems(const TReportDocument& aDocument) {
    QStringList faults;
    for (const TReportPage& page : aDocument.Pages) {
        const QRectF paper = QRectF({}, page.Size).adjusted(11.9, 11.9, -11.9, -11.9);
        for (auto a = page.Items.begin(); a != page.Items.end(); ++a) {
            if (!paper.contains(a->Place)) faults.append(u"outside: "_s + a->Whole());
            if (a->What == TReportItem::Fill) continue;
            for (auto b = a + 1; b != page.Items.end(); ++b)
                if (b->What != TReportItem::Fill &&
                    a->Place.adjusted(0.1, 0.1, -0.1, -0.1).intersects(b->Place.adjusted(0.1, 0.1, -0.1, -0.1)))
                    faults.append(a->Whole() + u" lies on "_s + b->Whole());
        }
    }
    return faults;
}

class ReportLayout : public testing::Test {
protected:
    void SetUp() override {
        gTranslateEngine = CreateTranslateEngine();  // without dictionary: keys stay
    }
    TReportDocument LayOut(const TReportData& aData, const TReportRun& aRun = AllDocuments()) {
        return TReportLayout(fTemplate, aData, aRun, u"2026-05-17"_s).LayOut();
    }
    const TReportTemplate fTemplate{cTemplate};
};

}  // namespace

TEST_F(ReportLayout, EveryDocumentKeepsToItsPlace) {
    for (const int rows : {2, 3, 40})
        for (const QString& longer : {QString(), u" and words that go on and on"_s.repeated(3), u"x"_s.repeated(90)}) {
            const TReportDocument document = LayOut(EverythingFilled(rows, longer));
            QSet<TDocuType> kinds;
            for (const auto& page : document.Pages) kinds.insert(page.Kind);
            EXPECT_EQ(kinds.size(), int(TDocuType::DtNone));
            EXPECT_EQ(MisplacedItems(document).mid(0, 5).join(u"\n"), u"") << rows << " rows, " << longer.size();
        }
}

TEST_F(ReportLayout, AScrolledPreviewCanBeClosed) {
    const TReportDocument document = LayOut(EverythingFilled(3, {}));
    TReportPreview preview(document, {});
    preview.show();
    QTest::keyClick(&preview, Qt::Key_End);
    EXPECT_GT(preview.findChild<QGraphicsView*>()->verticalScrollBar()->value(), 0);
    EXPECT_EQ(DialogOwner(), &preview);
}

TEST_F(ReportLayout, RowsComeOnceInOrderUnderTheirCaptions) {
    for (const int rows : {1, 12, 45, 160}) {
        TReportData data;
        data.Add(u"ZD_PartsListHead"_s, {{u"ordercode"_s, u"Code"_s}, {u"designation"_s, u"Designation"_s}});
        QStringList expected;
        for (int row = 0; row < rows; ++row) {
            expected.append(u"part%1"_s.arg(row));
            data.Add(u"ZD_PartsList"_s,
                     {{u"ordercode"_s, expected.last()}, {u"designation"_s, u"word "_s.repeated(1 + row * 7 % 60)}});
        }
        QStringList found;
        for (const auto& page : LayOut(data, Only(TDocuType::DtPartsList)).Pages) {
            int captions = 0;
            for (const auto& item : page.Items) {
                captions += item.Whole() == u"Code";
                if (item.Whole().startsWith(u"part")) found.append(item.Whole());
            }
            EXPECT_EQ(captions, 1);
        }
        EXPECT_EQ(found, expected);
    }
}

TEST_F(ReportLayout, WhatHasNoTextIsLeftOut) {
    TReportData data;
    data.Add(u"ZD_GeneralData"_s, {{u"lbcoversheet"_s, u"Project data"_s}});
    data.Add(u"ZD_CoverSheet"_s, {{u"lbprojectdata"_s, u"Section"_s}, {u"lbprojectremarks"_s, u"~max [#page]"_s}});
    const TReportDocument document = LayOut(data, Only(TDocuType::DtCoverSheet));
    ASSERT_EQ(document.Pages.size(), 1);
    QStringList texts;
    for (const auto& item : document.Pages[0].Items)
        if (item.What == TReportItem::Text) texts.append(item.Whole());
    // The section without rows is gone, the remark stands as typed; head: date, page, title.
    EXPECT_EQ(texts, QStringList({u"~max [#page]"_s, u"2026-05-17"_s, u"~100_Page 1 / 1"_s, u"Project data"_s}));
}

TEST_F(ReportLayout, AWordBreaksAtItsHyphenOnly) {
    TReportData data;
    TReportData::TRow head, row;
    for (const auto& column : FindTableDefinition(u"ZD_MotionProfileHead"_s)->Columns) {
        const bool isLateral = column.Name.contains(u"_Acceleration"_s);
        head.insert(column.Name.toLower(), isLateral ? u"Y-Beschleunigung"_s : u"Weg"_s);
        row.insert(column.Name.toLower(), u"1"_s);
    }
    data.Add(u"ZD_MotionProfileHead"_s, head);
    for (int i = 0; i < 3; ++i) data.Add(u"ZD_MotionProfile"_s, row);
    int words = 0;
    for (const auto& item : LayOut(data, Only(TDocuType::DtMotionProfile)).Pages.value(0).Items)
        for (const auto& line : item.Lines) words += line.Text == u"Beschleunigung";
    EXPECT_EQ(words, 2);
}

TEST_F(ReportLayout, ARunChangesNothingForTheNextOne) {
    const TReportData data = EverythingFilled(3, {});
    const auto warnings = [&](const TReportRun& aRun) {
        int count = 0;
        for (const auto& page : LayOut(data, aRun).Pages)
            for (const auto& item : page.Items) count += item.Whole() == u"Mind the load";
        return count;
    };
    TReportRun first = AllDocuments();
    first.SetText(u"memWarningTriangle"_s, u"Mind the load"_s);
    EXPECT_EQ(warnings(first), 1);
    EXPECT_EQ(warnings(AllDocuments()), 0);
}

TEST_F(ReportLayout, TheTemplateUsesEveryColumn) {
    QFile file(cTemplate);
    ASSERT_TRUE(file.open(QIODevice::ReadOnly));
    const QString text = QString::fromUtf8(file.readAll()).toLower();
    QStringList unused;
    for (const auto& definition : TableDefinitions())
        for (const auto& column : definition.Columns)
            if (definition.File == TTableFile::Reports && !text.contains(column.Name.toLower()))
                unused.append(definition.Name + u'.' + column.Name);
    EXPECT_EQ(unused, QStringList());
}

TEST_F(ReportLayout, AFaultyTemplateNamesAllItsFaults) {
    QTemporaryDir folder;
    const QString name = folder.filePath(u"t.xml"_s);
    QFile file(name);
    ASSERT_TRUE(file.open(QIODevice::WriteOnly));
    file.write(
        "<report>\n<page kind='DtProposal' data='ZD_Proposal' title='[Nothing]'>\n<blok/>\n"
        "<text colour='red'>[ZD_Nowhere.Column]</text></page></report>");
    file.close();
    try {
        const TReportTemplate faulty(name);
        FAIL();
    } catch (const TSystem_Exception& e) {
        EXPECT_EQ(e.Message(), name +
                                   u": line 2: unknown column ZD_Proposal.Nothing, line 3: unknown element blok, "
                                   "line 4: unknown text colour, line 4: unknown table ZD_Nowhere"_s);
    }
}

TEST_F(ReportLayout, APdfHoldsAllPagesAndItsProperties) {
    const TReportDocument document = LayOut(EverythingFilled(3, {}));
    const QByteArray pdf = CreatePdf(document, {u"Gantry <1>"_s, u"Velmora"_s, u"Program"_s, u"Miller"_s, u"Key"_s});
    EXPECT_EQ(pdf.count("/Type /Page\n"), document.Pages.size());
    for (const char* part : {"Gantry &lt;1&gt;", ">Miller<", ">Velmora<", ">Key<", "pdfaid:part>1<"})
        EXPECT_TRUE(pdf.contains(part)) << part;
}

TEST_F(ReportLayout, DrawingsFillTheirPlaceOnAnyDevice) {
    QPicture drawing;
    QPainter(&drawing).fillRect(0, 0, 100, 50, Qt::red);
    drawing.setBoundingRect({0, 0, 100, 50});
    const auto picture = TReportPicture::Read({drawing.data(), qsizetype(drawing.size())});
    EXPECT_EQ(picture.Size, QSizeF(100, 50));
    for (const int dotsPerMeter : {2835, 3780, 23622}) {  // 72, 96 and 600 dpi
        QImage paper(60, 60, QImage::Format_RGB32);
        paper.setDotsPerMeterX(dotsPerMeter);
        paper.setDotsPerMeterY(dotsPerMeter);
        paper.fill(Qt::white);
        QPainter painter(&paper);
        painter.scale(2, 2);
        picture.Paint(painter, {5, 10, 20, 10});
        for (const auto& [x, y, color] : {std::tuple(11, 21, Qt::red),
                                          {48, 38, Qt::red},
                                          {8, 21, Qt::white},
                                          {52, 38, Qt::white},
                                          {11, 18, Qt::white},
                                          {48, 42, Qt::white}})
            EXPECT_EQ(paper.pixelColor(x, y), QColor(color)) << dotsPerMeter << " dots: " << x << ", " << y;
    }
}
