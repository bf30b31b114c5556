#pragma once

#include <QImage>
#include <optional>

#include "core/TBaseThread.h"

class IProxySettings;
class THttpRequest;
class TPARTSLISTITEM;

// One exchange with the maker's web services off the GUI thread. It takes along what it needs and keeps what it found;
// TWebAccess brings that into the program.
class TWebThread : public TBaseThread {
public:
    enum class TJob { Internet, Documentation, Picture, Statistics };
    explicit TWebThread(TJob aJob, const TPARTSLISTITEM* aItem = nullptr);
    void Cancel();  // also the request that is under way
    bool IsOfPage() const { return fJob == TJob::Documentation || fJob == TJob::Picture; }  // which has asked for it

    // What it found, to be read when it has ended.
    std::optional<bool> HasInternetAccess;                // nothing: not tried
    QString SupportPortalVersion = QStringLiteral("-1");  // "2.5.1"; "-1": unknown
    QString Address;                                      // to be opened in the browser
    QString HeaderBlock, MessageText;                     // for the user
    QImage Picture;
    bool IsExpertUser = false;  // may use the expert functions

    // Parts of answers, which may hold anything.
    static QString ReadVersion(const QByteArray& aXml);
    // In a list of documents the link of the first one that is marked; "": none is. Nothing: there is no document.
    static std::optional<QString> FindDocument(const QString& aList);
    // What tells the user's account to the statistics; aAccount "miller1".
    static QString StatisticsId(const QString& aAccount);
    static bool IsInList(const QString& aAccount, const QString& aList);  // the whole name, whatever its case

protected:
    void DoExecute() override;

private:
    THttpRequest& NewRequest();
    bool IsAnswered(const QString& aAddress, const QString& aMethod);  // with status 200; the answer is in fRequest
    void CheckInternetConnection();
    void HasUpdate();
    void OpenOnlineDocumentation();
    void getImage();
    void setStatisticsData();
    void CheckExpertUser(const QString& aAccount);

    const TJob fJob;
    const std::shared_ptr<IProxySettings> fProxy;
    std::shared_ptr<THttpRequest> fRequest;  // guarded by fCriticalSection
    // Addresses; "": not set.
    QString fSite, fVersion, fCatalogue, fDocumentList, fDocumentsPage, fPicture, fStatistics;
    QString fItem, fPartNo;  // designation and order code, part number
    bool fHasPartNo = false;
    QString fInternalDomain, fExcludedAccounts, fExpertServiceWsdlFile, fExpertServiceHost;
};
