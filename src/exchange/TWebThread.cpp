#include "exchange/TWebThread.h"

#include <QCryptographicHash>
#include <QHostInfo>
#include <QRegularExpression>
#include <QUrl>
#include <QXmlStreamReader>

#include "core/Exceptions.h"
#include "core/Platform.h"
#include "core/TProgramStatus.h"
#include "core/Texts.h"
#include "database/IADSDatabase.h"
#include "exchange/IExpertUserWebService.h"
#include "exchange/WebAddresses.h"
#include "interfaces/IVelmora.h"
#include "model/ModelFunctions.h"
#include "model/TMotionTask.h"
#include "model/TProxySettings.h"
#include "partslist/TPARTSLISTITEM.h"

using namespace Qt::Literals::StringLiterals;

TWebThread::TWebThread(TJob aJob, const TPARTSLISTITEM* aItem)
    : TBaseThread(gLogging), fJob(aJob), fProxy(gProxySettings), fSite(WebSite()) {
    // An installer package brings new versions itself; experts have a program of their own.
    if (!gProgramStatus.IsMsiInstallation && gMotionTask_Input->ApplicationType != TApplicationType::AtExpert)
        fVersion = VersionAddress();
    if (aItem) {
        fHasPartNo = aItem->IsPartNoValid() || aItem->IsOrderCodeOptionPartNoValid();
        fPartNo = aItem->getPartNumberIncludingOptions();
        fItem = aItem->Designation + u' ' + aItem->OrderCode();
        fCatalogue = CatalogueFolder();
        fDocumentList = DocumentListAddress(*aItem);
        fDocumentsPage = DocumentsPageAddress(*aItem);
        fPicture = PictureAddress(*aItem);
    }
    const QString host = WebSetting("StatisticsHost"), script = WebSetting("StatisticsScript");
    fInternalDomain = WebSetting("InternalDomain");
    fExcludedAccounts = WebSetting("StatisticsExcluded");
    fExpertServiceWsdlFile = gDatabase->GetLocaluserPath() + u"IExpertService.WSDL"_s;
    fExpertServiceHost = WebSetting("ExpertServiceHost");
    if (!host.isEmpty() && !script.isEmpty())
        fStatistics = u"http://%1/statistic/%2?id=#&toolname=%3"_s.arg(host, script, gVelmora->FileVersion());
}

void TWebThread::Cancel() {
    Terminate();
    const std::lock_guard lock(fCriticalSection);
    if (fRequest) fRequest->Cancel();
}

THttpRequest& TWebThread::NewRequest() {
    const std::lock_guard lock(fCriticalSection);
    constexpr int timeout = 5000;  // ms
    fRequest = fProxy->CreateRequest(timeout);
    if (Terminated()) fRequest->Cancel();
    return *fRequest;
}

bool TWebThread::IsAnswered(const QString& aAddress, const QString& aMethod) try {
    const bool isAnswered = fProxy->ConnectionOK(NewRequest(), aAddress, {}, aMethod);
    if (isAnswered) HasInternetAccess = true;
    return isAnswered;
} catch (const TSystem_Exception& e) {  // no network, no answer in time, too long an answer
    fLogging->Warn(e, QUrl(aAddress).host());
    return false;
}

void TWebThread::DoExecute() {
    switch (fJob) {
        case TJob::Internet:
            return CheckInternetConnection();
        case TJob::Documentation:
            return OpenOnlineDocumentation();
        case TJob::Picture:
            return getImage();
        case TJob::Statistics:
            return setStatisticsData();
    }
}

// ---- internet and version

void TWebThread::CheckInternetConnection() {
    HasInternetAccess = false;
    if (fSite.isEmpty()) return;
    try {
        HasInternetAccess = fProxy->ConnectionAvailable(NewRequest(), fSite + u'/');
    } catch (const TSystem_Exception& e) { fLogging->Warn(e, u"internet check"_s); }
    if (*HasInternetAccess && !fVersion.isEmpty()) HasUpdate();
}

void TWebThread::HasUpdate() {
    if (IsAnswered(fVersion, u"GET"_s)) SupportPortalVersion = ReadVersion(fRequest->Response);
}

QString TWebThread::ReadVersion(const QByteArray& aXml) {
    QXmlStreamReader xml(aXml);
    QString version;
    while (!xml.atEnd())
        if (xml.readNext() == QXmlStreamReader::StartElement && xml.name() == u"versionId" && version.isEmpty())
            version = xml.readElementText(QXmlStreamReader::SkipChildElements).remove(u"Version"_s).trimmed();
    static const QRegularExpression number(u"^\\d{1,4}(\\.\\d{1,4}){1,3}$"_s);
    return !xml.hasError() && number.match(version).hasMatch() ? version : u"-1"_s;
}

// ---- documentation

// The mark stands four lines above the link.
std::optional<QString> TWebThread::FindDocument(const QString& aList) {
    const QStringList lines = aList.split(u'\n');
    std::optional<QString> found;
    for (int i = 0; i < lines.size(); ++i) {
        if (!lines[i].contains(u".PDF"_s)) continue;
        found = QString();
        if (i >= 4 && lines[i - 4].contains(u"=\"txtbold"_s)) return GetToken(lines[i], u"\""_s, 2);
    }
    return found;
}

void TWebThread::OpenOnlineDocumentation() {
    const auto tell = [this](const QString& aHeader, const QString& aText) {
        HeaderBlock = aHeader;
        MessageText = aText;
    };
    if (!fHasPartNo) return tell(u"~NotAvailable"_s, u"~PartNoUnknown: "_s + fPartNo);
    if (!IsAnswered(fDocumentList, u"GET"_s)) return tell(u"~OnlineDocumentation"_s, u"~Check Online ~Settings"_s);
    const auto document = FindDocument(fRequest->ResponseText());
    if (!document)
        return tell(u"~NotAvailable"_s, u"~NotAvailable: Online PDF ~Documentation "_s + LineBreak + fItem +
                                            u" (~ShopExport_2 %1)"_s.arg(fPartNo));
    const QUrl folder(fCatalogue), link = folder.resolved(QUrl(*document));
    const bool isOwn = !document->isEmpty() && link.isValid() && link.host() == folder.host();
    Address = isOwn ? link.toString(QUrl::FullyEncoded) : fDocumentsPage;
}

// ---- picture

void TWebThread::getImage() {
    if (!fHasPartNo || fPicture.isEmpty()) return;
    constexpr int largest = 10 << 20;
    try {
        THttpRequest& request = NewRequest();
        request.MaxSize = largest;
        if (!fProxy->ConnectionOK(request, fPicture, {}, u"POST"_s)) return;
        HasInternetAccess = true;
        Picture = QImage::fromData(request.Response, "PNG");
    } catch (const TSystem_Exception& e) { fLogging->Warn(e, u"picture of "_s + fPartNo); }
}

// ---- statistics

QString TWebThread::StatisticsId(const QString& aAccount) {
    const QByteArray hash = QCryptographicHash::hash(aAccount.toUpper().toUtf8(), QCryptographicHash::Md5).toHex();
    return QString::fromLatin1(hash) + (aAccount.size() < 5 ? u"0de0"_s : u'0' + aAccount.left(3).toLower());
}

// Only on the maker's own computers.
void TWebThread::setStatisticsData() {
    const QString computer = QHostInfo::localHostName() + u'.' + QHostInfo::localDomainName();
    if (fInternalDomain.isEmpty() || !computer.contains(fInternalDomain, Qt::CaseInsensitive)) return;
    const QString account = GetWindowsUserName();
    if (!fStatistics.isEmpty() && !fExcludedAccounts.contains(account, Qt::CaseInsensitive))
        IsAnswered(fStatistics.replace(u'#', StatisticsId(account)), u"GET"_s);
    if (!Terminated()) CheckExpertUser(account);
}

// ---- expert users

bool TWebThread::IsInList(const QString& aAccount, const QString& aList) {
    static const QRegularExpression separator(u"[\\s,;]+"_s);
    return aList.split(separator, Qt::SkipEmptyParts).contains(aAccount, Qt::CaseInsensitive);
}

void TWebThread::CheckExpertUser(const QString& aAccount) try {
    const auto service =
        GetIExpertUserWebService(fExpertServiceWsdlFile, fExpertServiceHost,
                                 [this](const QString& aAddress, const QByteArray& aAction, const QString& aText) {
                                     THttpRequest& request = NewRequest();
                                     request.SoapAction = aAction;
                                     if (!fProxy->ConnectionOK(request, aAddress, aText, u"POST"_s))
                                         throw TSystem_Exception(request.StatusText);
                                     return request.Response;
                                 });
    IsExpertUser = service && IsInList(aAccount, service->GetExpertUserList());
} catch (const TSystem_Exception& e) { fLogging->Warn(e, u"expert users"_s); }
