#pragma once

#include <QByteArray>
#include <QNetworkProxy>
#include <QString>
#include <atomic>
#include <memory>
#include <mutex>
#include "core/ILogging.h"
#include "core/TClassRegistry.h"

// The user's proxy choice. It lives in memory for the run only.
struct TProxyChoice {
    int prx_ProxyOption = 0;  // 0 as the system says, 1 none, 2 the proxy below
    QString prx_ProxyServer, prx_ProxyPort;
    bool prx_ProxyAuth = false;  // that proxy wants user name and password; nobody else ever gets them
    QString prx_ProxyUser, prx_ProxyPassword;
};

// One web request with its answer. It belongs to one worker thread.
class THttpRequest {
public:
    THttpRequest(const TProxyChoice& aProxy, int aTimeout) : fProxy(aProxy), fTimeout(aTimeout) {}
    int MaxSize = 1 << 20;  // bytes; a longer answer counts as none
    int MaxTime = 30000;    // ms until the last byte
    QByteArray SoapAction;  // of a remote call; "": the request is no such call
    int Status = 0;         // of the answer
    QString StatusText;     // "Not Found"
    QByteArray Response;
    QString ResponseText() const { return QString::fromUtf8(Response); }
    void Cancel() { fCancelled = true; }  // any thread: sending ends with an exception

private:
    friend class IProxySettings;
    const TProxyChoice fProxy;
    const int fTimeout;  // ms without any progress
    std::atomic<bool> fCancelled = false;
};

// Every web request of the program goes through here. Requests wait for their answer, so they are made on worker threads;
// no network, no answer in time or a certificate that doesn't hold raise a TSystem_Exception.
class IProxySettings : public virtual IInterface {
public:
    void Initialize(std::shared_ptr<ILogging> aLogging) { fLogging = std::move(aLogging); }
    const std::shared_ptr<ILogging>& Logging() const { return fLogging; }
    TProxyChoice Choice() const;  // any thread
    void SetChoice(const TProxyChoice& aChoice);

    std::unique_ptr<THttpRequest> CreateRequest(int aTimeout) const;  // ms; with the proxy choice of this moment
    static void SendRequest(THttpRequest& aRequest, const QString& aUrl, const QString& aParams,
                            const QString& aMethod);
    // status 200
    bool ConnectionOK(THttpRequest& aRequest, const QString& aUrl, const QString& aParams,
                      const QString& aMethod) const;
    // the server answers: 200, 302, 304 or 403
    bool ConnectionAvailable(THttpRequest& aRequest, const QString& aUrl) const;

private:
    bool IsAnswer(const THttpRequest& aRequest, std::initializer_list<int> aAccepted) const;
    std::shared_ptr<ILogging> fLogging;
    mutable std::mutex fMutex;
    TProxyChoice fChoice;
};
std::shared_ptr<IProxySettings> CreateProxySettings();
inline std::shared_ptr<IProxySettings> gProxySettings;
