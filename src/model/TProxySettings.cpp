#include "model/TProxySettings.h"

#include <QAuthenticator>
#include <QCoreApplication>
#include <QEventLoop>
#include <QNetworkAccessManager>
#include <QNetworkReply>
#include <QNetworkRequest>
#include <QThread>
#include <QTimer>
#include <QUrl>
#include <future>
#include <thread>
#include "core/Exceptions.h"

// The system may run a script that asks servers in vain. Nobody waits for it once the request is cancelled.
static QNetworkProxy SystemProxy(const QUrl& aUrl, const std::atomic<bool>& aCancelled) {
    std::packaged_task<QNetworkProxy()> question(
        [aUrl] { return QNetworkProxyFactory::systemProxyForQuery(QNetworkProxyQuery(aUrl)).value(0); });
    auto proxy = question.get_future();
    std::thread(std::move(question)).detach();
    while (proxy.wait_for(std::chrono::milliseconds(50)) != std::future_status::ready)
        if (aCancelled) throw TSystem_Exception(QStringLiteral("cancelled"));
    return proxy.get();
}

static QNetworkProxy ProxyFor(const QUrl& aUrl, const TProxyChoice& aChoice, const std::atomic<bool>& aCancelled) {
    switch (aChoice.prx_ProxyOption) {
        case 1:
            return QNetworkProxy::NoProxy;
        case 2:
            return {QNetworkProxy::HttpProxy, aChoice.prx_ProxyServer, aChoice.prx_ProxyPort.toUShort()};
        default:
            return SystemProxy(aUrl, aCancelled);
    }
}

void IProxySettings::SendRequest(THttpRequest& aRequest, const QString& aUrl, const QString& aParams,
                                 const QString& aMethod) {
    Require(QThread::currentThread() != QCoreApplication::instance()->thread(),
            QStringLiteral("web request on the GUI thread"));
    QNetworkRequest request{QUrl(aUrl)};
    const bool isCall = !aRequest.SoapAction.isEmpty();
    request.setRawHeader("Content-type", isCall ? "text/xml; charset=utf-8" : "application/x-www-form-urlencoded");
    if (isCall) request.setRawHeader("SOAPAction", '"' + aRequest.SoapAction + '"');
    request.setRawHeader("User-Agent", "Velmora");
    request.setRawHeader("Cache-Control", "no-cache");
    request.setAttribute(QNetworkRequest::RedirectPolicyAttribute, QNetworkRequest::ManualRedirectPolicy);
    request.setTransferTimeout(aRequest.fTimeout);

    const TProxyChoice& choice = aRequest.fProxy;
    QNetworkAccessManager network;
    network.setProxy(ProxyFor(request.url(), choice, aRequest.fCancelled));
    QObject::connect(&network, &QNetworkAccessManager::proxyAuthenticationRequired,
                     [&choice](const QNetworkProxy&, QAuthenticator* login) {
                         if (choice.prx_ProxyOption != 2 || !choice.prx_ProxyAuth) return;
                         login->setUser(choice.prx_ProxyUser);
                         login->setPassword(choice.prx_ProxyPassword);
                     });
    const std::unique_ptr<QNetworkReply> reply(
        network.sendCustomRequest(request, aMethod.toLatin1(), aParams.toUtf8()));
    QEventLoop loop;
    QObject::connect(reply.get(), &QNetworkReply::finished, &loop, &QEventLoop::quit);
    QTimer cancelled;
    QObject::connect(&cancelled, &QTimer::timeout, [&] {
        if (aRequest.fCancelled) reply->abort();
    });
    cancelled.start(50);
    QTimer::singleShot(aRequest.MaxTime, reply.get(), &QNetworkReply::abort);
    bool isTooLong = false;
    QObject::connect(reply.get(), &QNetworkReply::readyRead, [&] {
        if (isTooLong || reply->bytesAvailable() <= aRequest.MaxSize) return;
        isTooLong = true;
        reply->abort();
    });
    if (!reply->isFinished()) loop.exec();

    const QVariant status = reply->attribute(QNetworkRequest::HttpStatusCodeAttribute);
    // A status such as 404 is an answer. The first errors say that none came, or that it broke off; those with a good
    // status, that it can't be unpacked.
    constexpr int firstRefusal = 400;
    const bool isBroken = reply->error() != QNetworkReply::NoError &&
                          (reply->error() <= QNetworkReply::UnknownProxyError || status.toInt() < firstRefusal);
    if (isBroken || !status.isValid()) throw TSystem_Exception(reply->errorString());
    aRequest.Status = status.toInt();
    aRequest.StatusText = reply->attribute(QNetworkRequest::HttpReasonPhraseAttribute).toString();
    aRequest.Response = reply->readAll();
}

TProxyChoice IProxySettings::Choice() const {
    const std::lock_guard lock(fMutex);
    return fChoice;
}

void IProxySettings::SetChoice(const TProxyChoice& aChoice) {
    const std::lock_guard lock(fMutex);
    fChoice = aChoice;
}

std::unique_ptr<THttpRequest> IProxySettings::CreateRequest(int aTimeout) const {
    return std::make_unique<THttpRequest>(Choice(), aTimeout);
}

bool IProxySettings::ConnectionOK(THttpRequest& aRequest, const QString& aUrl, const QString& aParams,
                                  const QString& aMethod) const {
    SendRequest(aRequest, aUrl, aParams, aMethod);
    return IsAnswer(aRequest, {200});
}

bool IProxySettings::ConnectionAvailable(THttpRequest& aRequest, const QString& aUrl) const {
    SendRequest(aRequest, aUrl, {}, QStringLiteral("GET"));
    return IsAnswer(aRequest, {200, 302, 304, 403});
}

bool IProxySettings::IsAnswer(const THttpRequest& aRequest, std::initializer_list<int> aAccepted) const {
    if (std::find(aAccepted.begin(), aAccepted.end(), aRequest.Status) != aAccepted.end()) return true;
    if (fLogging)
        fLogging->WriteToConsole(
            QStringLiteral("Connecting error: %1 %2").arg(aRequest.Status).arg(aRequest.StatusText));
    return false;
}

std::shared_ptr<IProxySettings> CreateProxySettings() {
    return TClassRegistry::Create<IProxySettings>(QStringLiteral("uProxySettings.TProxySettings"));
}
