// What the program asks of web services, and what becomes of their answers.
#include <QBuffer>
#include <QDesktopServices>
#include <QHostInfo>
#include <QJsonDocument>
#include <QJsonObject>
#include <QXmlStreamReader>

#include "TExchangeWorld.h"
#include "core/Exceptions.h"
#include "core/MessageIds.h"
#include "core/Platform.h"
#include "core/TBroker.h"
#include "core/TProgramStatus.h"
#include "exchange/IExpertUserWebService.h"
#include "exchange/TKWBXML.h"
#include "exchange/TWebAccess.h"
#include "interfaces/THelpMessageData.h"
#include "model/TProductFilter_Input.h"
#include "model/TProxySettings.h"
#include "partslist/TBillOfMaterials.h"
#include "selection/SelectionFixture.h"
#include "support/TWebServer.h"

namespace {

class TBrowser : public QObject {  // takes the place of the user's
    Q_OBJECT
public:
    TBrowser() { QDesktopServices::setUrlHandler("http", this, "Open"); }
    ~TBrowser() override { QDesktopServices::unsetUrlHandler("http"); }
    Q_INVOKABLE void Open(const QUrl& aUrl) { Pages += aUrl.toString(QUrl::FullyEncoded); }
    QStringList Pages;
};

class WebJobs : public TExchangeWorld {
protected:
    WebJobs() {
        RegisterModelClasses();
        gProxySettings = CreateProxySettings();
        gProxySettings->Initialize(gLogging);
        TProxyChoice direct;
        direct.prx_ProxyOption = 1;
        gProxySettings->SetChoice(direct);
        gBroker->Actions[msgShowMessage] = [this](auto&) { Told += gHelpMessageData.MessageText; };
        gBroker->Actions[msgWebCheckDone] = [this](auto&) { IsChecked = true; };
        gBroker->meldeAn(this, [](auto& a) { gBroker->Act(a); });
        gVelmora = std::make_shared<TTestVelmora>();
        Web.emplace();
    }
    ~WebJobs() override {
        Web.reset();
        gVelmora.reset();
        gBroker->meldeAb(this);
        gProxySettings.reset();
    }
    static void Set(const QJsonObject& aSettings) {
        QFile file(gDatabase->GetLocaluserPathVersion() + "config.json");
        ASSERT_TRUE(file.open(QIODevice::ReadWrite));
        QJsonObject config = QJsonDocument::fromJson(file.readAll()).object(),
                    group = config["KyrelConfigs"].toObject();
        for (auto it = aSettings.begin(); it != aSettings.end(); ++it) group[it.key()] = it.value();
        config["KyrelConfigs"] = group;
        file.resize(0);
        file.write(QJsonDocument(config).toJson());
    }
    void SetAll() {
        Set({{"WebSite", Server.Url()},
             {"SupportPortalId", "v1"},
             {"CatalogueFolder", "shop"},
             {"DocumentListPage", "list"},
             {"DocumentListName", "docs"},
             {"DocumentsPage", "documents"},
             {"PicturePage", "blob"},
             {"PictureName", "pictures"}});
    }
    static std::shared_ptr<IPartsListItem> Add(TPartsListComponent aKind, const QString& aPartNo, const QString& aCode,
                                               const QString& aText = {}, const QString& aQuantity = "1") {
        const auto item = std::make_shared<IPartsListItem>();
        item->TypeOfComponent = aKind;
        item->PartNo = aPartNo;
        item->Designation = aText;
        item->Quantity = aQuantity;
        item->SetOrderCode(aCode);
        gPartsList->Add(item);
        return item;
    }

    TWebServer Server;
    TBrowser Browser;
    QStringList Told;
    bool IsChecked = false;
    std::optional<TWebAccess> Web;
};

}  // namespace

TEST_F(WebJobs, LookForNewVersions) {
    const QByteArray good = "<a><versionId>Version 2.5.1</versionId></a>";
    const struct {
        QByteArray Answer;
        const char* Version;
    } cases[] = {
        {TWebServer::Text("200 OK", good), "2.5.1"},
        {TWebServer::Text("200 OK", "<a/>"), "-1"},
        {TWebServer::Text("200 OK", good.chopped(3)), "-1"},
        {TWebServer::Text("200 OK", "<versionId>Version <b>2</b> or so</versionId>"), "-1"},
        {TWebServer::Text("200 OK", QByteArray(2 << 20, ' ') + good), "-1"},  // too long
        {TWebServer::Text("302 Found", good, "Location: /b\r\n"), "-1"},
        {TWebServer::Text("200 OK", good).chopped(8), "-1"},  // cut connection
    };
    SetAll();
    for (const auto& [answer, version] : cases) {
        Server.Answer = [&answer = answer](const QByteArray& request) {
            return request.startsWith("GET /swd/v1/version/ ") ? answer : TWebServer::Text("302 Found");
        };
        IsChecked = false;
        Web->CheckConnection();
        ASSERT_TRUE(WaitFor([&] { return IsChecked; }));
        EXPECT_EQ(gProgramStatus.SupportPortalVersion, version) << answer.left(200).toStdString();
        EXPECT_TRUE(gProgramStatus.HasInternetAccess);
    }
}

TEST_F(WebJobs, ContactNobodyWithoutSettings) {
    Server.Answer = [](auto&) { return TWebServer::Text("200 OK"); };
    const auto item = Add(TPartsListComponent::PcAxis, "8041234", "VXJA-32");
    Web->AddActions();
    for (const int message : {msgCheckInternet, msgWebOnlineDocumentation, msgOpenCadPage, msgOpenDataSheetPage})
        EXPECT_FALSE(gBroker->Actions.contains(message)) << message;
    Set({{"WebSite", Server.Url()}, {"CadPage", "cad"}, {"DocumentListPage", "list"}});  // not all that they need
    Web->AddActions();
    EXPECT_TRUE(gBroker->Actions.contains(msgCheckInternet));
    for (const int message : {msgWebOnlineDocumentation, msgOpenCadPage, msgOpenDataSheetPage})
        EXPECT_FALSE(gBroker->Actions.contains(message)) << message;
    Set({{"WebSite", ""}});
    Web->CheckConnection();
    Web->SetKyrelStatistics();
    Web->AddToBasket();
    ASSERT_TRUE(WaitFor([&] { return IsChecked; }));
    EXPECT_FALSE(gProgramStatus.HasInternetAccess);
    EXPECT_EQ(Server.Requests.size() + Browser.Pages.size(), 0);
}

TEST_F(WebJobs, OpenTheDocumentationOfAnItem) {
    SetAll();
    const QByteArray bold = "<td class=\"txtbold\">\n\n\n\n", link = "<a href=\"a%20b.PDF\">\n";
    const struct {
        QByteArray List;
        const char* Page;  // "": a message instead
    } cases[] = {
        {link + bold + link, "/cat/shop/a%20b.PDF"},
        {link, "/cat/documents?lang=EN_GB&part=8041234"},
        {bold + "<a href=\"http://other.example/a.PDF\">", "/cat/documents?lang=EN_GB&part=8041234"},
        {bold + "<a href=\"file:///etc/a.PDF\">", "/cat/documents?lang=EN_GB&part=8041234"},
        {"nothing", ""},
    };
    const auto item = Add(TPartsListComponent::PcAxis, "8041234", "VXJA-32", "~Axis");
    for (const auto& [list, page] : cases) {
        Server.Answer = [&list = list](auto&) { return TWebServer::Text("200 OK", list); };
        Browser.Pages.clear();
        Told.clear();
        Web->OpenDocumentation(item.get());
        ASSERT_TRUE(WaitFor([&] { return Browser.Pages.size() + Told.size() > 0; }));
        EXPECT_EQ(Browser.Pages.value(0).mid(Server.Url().size()), page);
        EXPECT_EQ(Told.value(0).contains("~Axis VXJA-32 (~ShopExport_2 8041234)"), *page == 0);
    }
    EXPECT_TRUE(Server.Requests[0].contains("/cat/shop/list?xR=docs&xU=GuestENGB&xP=GuestENGB&xL=ENGB&PartNo=8041234 "))
        << Server.Requests[0].toStdString();
}

TEST_F(WebJobs, FetchOnePictureAtATime) {
    SetAll();
    QImage picture(3, 2, QImage::Format_RGB32);
    picture.fill(Qt::red);
    QBuffer png;
    picture.save(&png, "PNG");
    Server.Answer = [&](auto&) { return TWebServer::Text("200 OK", png.data()); };
    const auto first = Add(TPartsListComponent::PcAccessory, "8041234", "A"),
               second = Add(TPartsListComponent::PcAccessory, "8041235", "B");
    QImage shown;
    const std::function<void()> show = [&] { shown = Web->GetAccessoryImage(*second, show).value_or(QImage()); };
    EXPECT_FALSE(Web->GetAccessoryImage(*first, [] { ADD_FAILURE(); }).has_value());
    show();  // the user has selected another one meanwhile
    ASSERT_TRUE(WaitFor([&] { return !shown.isNull(); }));
    EXPECT_EQ(shown.size(), picture.size());
    ASSERT_EQ(Server.Requests.size(), 2);
    EXPECT_TRUE(Server.Requests[0].startsWith("POST /cat/shop/blob?xB=PartNo%3B8041234%3BSI1&xR=pictures&"));
    EXPECT_TRUE(Server.Requests[1].contains("8041235"));

    // One that couldn't be fetched is asked for again when the user comes back to it, not with each look at it.
    const QByteArray good = std::exchange(png.buffer(), "damaged");
    const auto third = Add(TPartsListComponent::PcAccessory, "8041236", "C");
    bool isDone = false;
    const auto look = [&] { return Web->GetAccessoryImage(*third, [&] { isDone = true; }); };
    EXPECT_FALSE(look());
    ASSERT_TRUE(WaitFor([&] { return isDone; }));
    EXPECT_TRUE(look()->isNull());
    EXPECT_EQ(Server.Requests.size(), 3);
    png.buffer() = good;
    isDone = false;
    Web->RetryPicture();
    EXPECT_FALSE(look());
    ASSERT_TRUE(WaitFor([&] { return isDone; }));
    EXPECT_EQ(look()->size(), picture.size());
}

TEST_F(WebJobs, EndWithTheirPage) {
    SetAll();
    Server.Answer = [](auto&) { return QByteArray(); };  // never
    const auto item = Add(TPartsListComponent::PcAxis, "8041234", "VXJA-32");
    Web->OpenDocumentation(item.get());
    ASSERT_TRUE(WaitFor([&] { return !Server.Requests.isEmpty(); }));
    Web->EndJobsOfPage();
    Server.Answer = [](auto&) { return TWebServer::Text("200 OK", "nothing"); };
    Web->CheckConnection();  // goes on
    ASSERT_TRUE(WaitFor([&] { return IsChecked; }));
    EXPECT_EQ(Told, QStringList());
}

TEST_F(WebJobs, EndWithTheProgram) {
    SetAll();
    Server.Answer = [](auto&) { return QByteArray(); };  // never
    Web->CheckConnection();
    ASSERT_TRUE(WaitFor([&] { return !Server.Requests.isEmpty(); }));
    Web.reset();
    QCoreApplication::processEvents();
    EXPECT_FALSE(IsChecked);
}

TEST_F(WebJobs, FillTheBasket) {
    using enum TPartsListComponent;
    Set({{"WebShop", "http://shop.example"}});
    Add(PcAxis, "8041234", "VXJA-32-500-GQ-BV");
    Add(PcMotor, "8059876", "VYBC-60+2.5E&A#1");
    Add(PcBrakeResistor, "", "R");
    Add(PcAccessory, "8070011", "JYZ-P 50%", {}, "2");
    Web->AddToBasket();
    EXPECT_EQ(Browser.Pages,
              QStringList{"http://shop.example/addtobasket/wrap?m_0=8041234&ic1_0=VXJA-32-500-GQ-BV&q_0=1&xm_0=500"
                          "&m_1=8059876&ic1_1=VYBC-60%2B2.5E%26A%231&q_1=1&xm_1="
                          "&m_2=8070011&ic1_2=JYZ-P%2050%25&q_2=2&xm_2="});
    ASSERT_EQ(Told.size(), 1);
    EXPECT_TRUE(Told[0].contains("~BrakingResistor\r\n  ~Row 3"));

    // One of the accessories that a controller needs.
    Set({{"ShopControllerOption", "-C5"}, {"ShopControllerAccessories", "JZH=8000048;JZB=8000038"}});
    gPartsList->Clear();
    Add(PcBrakeResistor, "", "R");
    Add(PcControl, "4000037", "QRVC-ST-C5");
    Web->AddToBasket();
    EXPECT_TRUE(Told.value(1).contains("~BrakingResistor") && Told.value(1).contains("\t- JZB \t 8000038"));
    Add(PcAccessory, "8000038", "JZB");
    Web->AddToBasket();
    EXPECT_FALSE(Told.value(2).contains("~PleaseNote"));
    EXPECT_EQ(Browser.Pages.size(), 3);

    Add(PcAccessory, "", "unknown");
    Web->AddToBasket();
    EXPECT_EQ(Browser.Pages.size(), 3);
    EXPECT_TRUE(Told.value(3).contains("~Select ~ShopExport_2: ~Row 4\r\n  -> unknown"));

    Set({{"WebShop", "shop.example"}});
    gPartsList->Clear();
    Add(PcAxis, "8041234", "VXJA-32-500-GQ-BV");
    Web->AddToBasket();
    EXPECT_EQ(Browser.Pages.size(), 3);
    EXPECT_TRUE(Told.value(4).endsWith("shop.example"));
}

TEST_F(WebJobs, BuildAPage) {
    Web->AddPageLine("<table>");
    Web->AddPageLineIndent("<tr>");
    Web->AddPageCell("2 < 3 %1");
    Web->AddPageHiddenInput("m", 4, "\"><script>&");
    Web->AddPageLineOutdent("</tr>");
    Web->AddPageLine("</table>");
    EXPECT_EQ(Web->Page(),
              (QStringList{"<table>", "  <tr>", "  <td>2 &lt; 3 %1</td>",
                           "  <input name=\"m_4\" value=\"&quot;&gt;&lt;script&gt;&amp;\" type=\"hidden\">", "  </tr>",
                           "</table>"}));
}

TEST_F(WebJobs, TellTheStatisticsNoName) {
    EXPECT_EQ(TWebThread::StatisticsId("miller1"), "36a541c8fbf6942de3de355cc8e815e20mil");
    EXPECT_TRUE(TWebThread::StatisticsId("mill").endsWith("0de0"));
}

TEST_F(WebJobs, CountStartsOnTheMakersComputersOnly) {
    Server.Answer = [](auto&) { return TWebServer::Text("200 OK", "-"); };
    Set({{"StatisticsHost", Server.Url().mid(7)}, {"StatisticsScript", "count"}});
    for (const auto& domain : {QString("elsewhere.example"), QHostInfo::localHostName()}) {
        Set({{"InternalDomain", domain}});
        const auto job = std::make_shared<TWebThread>(TWebThread::TJob::Statistics);
        bool isDone = false;
        job->OnTerminate = [&] { isDone = true; };
        job->Start();
        ASSERT_TRUE(WaitFor([&] { return isDone; }));
    }
    ASSERT_EQ(Server.Requests.size(), 1);
    EXPECT_TRUE(Server.Requests[0].startsWith(
        "GET /statistic/count?id=" + TWebThread::StatisticsId(GetWindowsUserName()).toLatin1() + "&toolname="));
}

// The whole name counts.
TEST_F(WebJobs, FindTheExpertUsers) {
    const QString account = GetWindowsUserName();
    QFile description(gDatabase->GetLocaluserPath() + "IExpertService.WSDL");
    ASSERT_TRUE(description.open(QIODevice::WriteOnly));
    description.write(ExpertServiceWsdl("former.example").toUtf8());
    description.close();
    Set({{"InternalDomain", QHostInfo::localHostName()}, {"ExpertServiceHost", Server.Url().mid(7)}});
    for (const auto& [list, isExpert] :
         {std::pair{"other; " + account.toUpper(), true}, {account + "well, other", false}, {"", false}}) {
        Server.Requests.clear();
        Server.Answer = [list = list](auto&) {
            return TWebServer::Text("200 OK", ("<a><return>" + list + "</return></a>").toUtf8());
        };
        gProgramStatus.IsVantoExpertUser = !isExpert;
        Web->SetKyrelStatistics();
        ASSERT_TRUE(WaitFor([&, isExpert = isExpert] { return gProgramStatus.IsVantoExpertUser == isExpert; }));
        const QString request = QString::fromUtf8(Server.Requests.value(0));
        EXPECT_TRUE(request.startsWith("POST /tarvik/ExpertUserWebService.exe/soap/IExpertUserWebService "));
        EXPECT_TRUE(request.contains("#getExpertUserList\"", Qt::CaseInsensitive) &&
                    request.contains(":getExpertUserList "))
            << qPrintable(request);
    }
}

TEST(ExpertUserWebService, AsksAsItIsDescribed) {
    QStringList sent;
    IExpertUserWebService service(ExpertServiceWsdl("a.example"),
                                  [&](const QString& aAddress, const QByteArray& aAction, const QString& aText) {
                                      sent = {aAddress, QString::fromLatin1(aAction), aText};
                                      return QByteArray("<a><return>true</return></a>");
                                  });
    EXPECT_TRUE(service.EditUser(7, "a<b"));
    EXPECT_EQ(sent[0], "http://a.example/tarvik/ExpertUserWebService.exe/soap/IExpertUserWebService");
    EXPECT_TRUE(sent[1].endsWith("#editUser"));
    EXPECT_TRUE(sent[2].contains("<aUserId>7</aUserId><aUser>a&lt;b</aUser>"));
    QXmlStreamReader description(ExpertServiceWsdl("a.example"));
    while (!description.atEnd()) description.readNext();
    EXPECT_FALSE(description.hasError()) << qPrintable(description.errorString());
}

// ---- the document for the quotation system

TEST_F(WebJobs, WriteTheDriveForTheQuotationSystem) {
    using enum TPartsListComponent;
    const QString file = World.InstallPath() + "out.xml";
    const auto write = [&] {
        TKWBXML document;
        document.CreateXml();
        EXPECT_EQ(document.saveXml(file), "");
        QFile saved(file);
        EXPECT_TRUE(saved.open(QIODevice::ReadOnly));
        return QString::fromLatin1(saved.readAll()).remove("\r\n").remove(QRegularExpression(" {2,}"));
    };
    const auto positions = [](const QString& aText) {  // with what they belong to and how deep it is nested
        QStringList all;
        static const QRegularExpression item(
            "<Item_(\\w+)>(?:<MatNo>\\w*</MatNo>)?<General><PosNo>(\\d+)</PosNo>"
            "<Quantity>(\\d+)</Quantity></General>.*?<Short>(.*?)</Short>");
        for (auto it = item.globalMatch(aText); it.hasNext();) {
            const auto match = it.next();
            const int depth = int(aText.left(match.capturedStart()).count("<BoM ") -
                                  aText.left(match.capturedStart()).count("</BoM>"));
            all += match.captured(2) + ' ' + match.captured(1) + ' ' + QString::number(depth) + ' ' +
                   match.captured(4) + " x" + match.captured(3);
        }
        return all;
    };
    gMotionTask_Input->ApplicationType = TApplicationType::AtLin;
    gMotionTask_Input->AssemblyPosAxial.Value = M_PI / 2;
    gMotionTask_Input->AssemblyPosRadial.Value = 0;
    gProductFilter_Input->IsGuideAllowed = true;
    EXPECT_EQ(write(), "<Items><Item_Vanto><MatNo>xxx</MatNo><External_Configuration/></Item_Vanto></Items>");

    const auto drive = Add(PcAxis, "8041234", "VXJA-25", "Axis");
    Add(PcMotor, "8050001", "VMUA-ST", "Motor");
    Add(PcExternalGuide, "8070011", "JYV-E", "Führung", "2");
    QString text = write();
    EXPECT_EQ(positions(text), (QStringList{"10 Text 1 Axis x1", "20 Vanto 1 Axis x1", "30 Text 2 Drive package x1",
                                            "40 Vanto 2 Motor x1", "50 Vanto 2 F&#252;hrung x2"}));
    EXPECT_TRUE(text.contains("<Value>1.5707963267949</Value></Values><Name>AssemblyPosAxial</Name>"));
    EXPECT_TRUE(text.contains("<Value>0</Value></Values><Name>AssemblyPosRadial</Name>"));
    EXPECT_LT(text.indexOf("<Texts>"), text.indexOf("<SAP_Configuration>"));

    gMotionTask_Input->ApplicationType = TApplicationType::AtRot;
    drive->Designation.clear();
    text = write();
    EXPECT_EQ(positions(text).value(0), "10 Vanto 1  x1");
    EXPECT_EQ(positions(text).value(1), "20 Text 2 Drive package x1");
    EXPECT_TRUE(text.contains("AssemblyPosAxial</Name></ConfigAttribute><ConfigAttribute/>"));

    gPartsList->Clear();
    Add(PcMotor, "8050001", "VMUA-ST", "Motor", "2.5");
    EXPECT_THROW(TKWBXML().CreateXml(), TConversion_Exception);
    gPartsList->getItem(0)->Quantity = "2";
    EXPECT_EQ(positions(write()), (QStringList{"10 Text 1 Drive package x2", "20 Vanto 1 Motor x2"}));
}

#include "WebJobs.moc"
