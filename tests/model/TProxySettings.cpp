#include "model/TProxySettings.h"

#include <gtest/gtest.h>

#include <QEventLoop>
#include <QTcpServer>
#include <QTcpSocket>
#include <thread>
#include "core/Exceptions.h"
#include "model/ModelInstances.h"

// A web server, or a proxy, on the loopback interface.
class WebRequests : public testing::Test {
protected:
    WebRequests() {
        RegisterModelClasses();
        fDirect.prx_ProxyOption = 1;
        fSettings = CreateProxySettings();
        fServer.listen(QHostAddress::LocalHost);
        QObject::connect(&fServer, &QTcpServer::newConnection, [this] {
            QTcpSocket* socket = fServer.nextPendingConnection();
            QObject::connect(socket, &QTcpSocket::readyRead, socket, [this, socket] {
                const QByteArray request = socket->readAll();
                fRequests += request;
                socket->write(fAnswer(request));
            });
        });
    }
    QString Url() const { return QStringLiteral("http://127.0.0.1:%1/a").arg(fServer.serverPort()); }

    // Runs the requests on a worker, as web jobs do, while the server answers here.
    void Work(const std::function<void()>& aJob) {
        QEventLoop loop;
        std::thread worker([&] {
            aJob();
            QMetaObject::invokeMethod(&loop, &QEventLoop::quit, Qt::QueuedConnection);
        });
        loop.exec();
        worker.join();
    }
    static QByteArray Answer(const char* aStatus, const char* aHeaders = "") {
        return QByteArray("HTTP/1.1 ") + aStatus + "\r\n" + aHeaders +
               "Content-Length: 2\r\nConnection: close\r\n\r\nok";
    }

    TProxyChoice fDirect;
    QTcpServer fServer;
    std::function<QByteArray(const QByteArray&)> fAnswer;
    QList<QByteArray> fRequests;
    std::shared_ptr<IProxySettings> fSettings;
};

TEST_F(WebRequests, StatusDecides) {
    fSettings->SetChoice(fDirect);
    const struct {
        const char* Status;
        bool Ok, Available;
    } cases[] = {{"200 OK", true, true},
                 {"302 Found", false, true},
                 {"403 Forbidden", false, true},
                 {"404 Not Found", false, false},
                 {"500 Internal Server Error", false, false}};
    for (const auto& [status, ok, available] : cases) {
        SCOPED_TRACE(status);
        fAnswer = [status = status](const QByteArray&) { return Answer(status, "Location: /b\r\n"); };
        Work([&, ok = ok, available = available] {
            const auto request = fSettings->CreateRequest(5000);
            EXPECT_EQ(fSettings->ConnectionOK(*request, Url(), "x=1", "POST"), ok);
            EXPECT_EQ(request->ResponseText(), "ok");
            EXPECT_EQ(fSettings->ConnectionAvailable(*fSettings->CreateRequest(5000), Url()), available);
        });
    }
    EXPECT_EQ(fRequests.size(), 2 * std::size(cases));  // nobody follows a redirection
    const QByteArray post = fRequests.first();
    EXPECT_TRUE(post.startsWith("POST /a HTTP/1.1\r\n") && post.endsWith("\r\n\r\nx=1")) << post.toStdString();
    for (const char* header :
         {"content-type: application/x-www-form-urlencoded", "user-agent: velmora", "cache-control: no-cache"})
        EXPECT_TRUE(post.toLower().contains(header)) << header;
}

TEST_F(WebRequests, OnlyTheNamedProxyGetsItsPassword) {
    const QByteArray login = "Basic " + QByteArray("me:secret").toBase64();
    TProxyChoice choice;
    choice.prx_ProxyOption = 2;
    choice.prx_ProxyServer = "127.0.0.1";
    choice.prx_ProxyPort = QString::number(fServer.serverPort());
    choice.prx_ProxyAuth = true;
    choice.prx_ProxyUser = "me";
    choice.prx_ProxyPassword = "secret";
    fAnswer = [&](const QByteArray& request) {
        return request.contains("Proxy-Authorization: " + login)
                   ? Answer("200 OK")
                   : Answer("407 Proxy Authentication Required", "Proxy-Authenticate: Basic realm=\"p\"\r\n");
    };
    const auto send = [&](const QString& aUrl) {
        fSettings->SetChoice(choice);
        bool isOk = false;
        Work([&] {
            try {
                isOk = fSettings->ConnectionOK(*fSettings->CreateRequest(5000), aUrl, {}, "GET");
            } catch (const TSystem_Exception&) {}
        });
        return isOk;
    };
    const QString site = "http://velmora.invalid/a";
    EXPECT_TRUE(send(site));
    EXPECT_TRUE(fRequests.last().startsWith("GET http://velmora.invalid/a ")) << fRequests.last().toStdString();
    fRequests.clear();
    choice.prx_ProxyAuth = false;
    EXPECT_FALSE(send(site));

    // A web site that asks for a login gets none, whatever the proxy's is.
    fAnswer = [](const QByteArray&) { return Answer("401 Unauthorized", "WWW-Authenticate: Basic realm=\"s\"\r\n"); };
    for (const bool withAuth : {true, false}) {
        choice.prx_ProxyAuth = withAuth;
        EXPECT_FALSE(send(site));
    }
    choice.prx_ProxyOption = 1;
    EXPECT_FALSE(send(Url()));
    for (const QByteArray& request : std::as_const(fRequests))
        EXPECT_FALSE(request.toLower().contains("authorization"));

    fRequests.clear();
    choice.prx_ProxyOption = 2;
    choice.prx_ProxyServer.clear();  // no way around a proxy that isn't named
    EXPECT_FALSE(send(Url()));
    EXPECT_TRUE(fRequests.isEmpty());
}

TEST_F(WebRequests, SilenceAndCancelEndARequest) {
    fSettings->SetChoice(fDirect);
    fAnswer = [](const QByteArray&) { return QByteArray(); };
    Work([&] {
        EXPECT_THROW(fSettings->ConnectionAvailable(*fSettings->CreateRequest(200), Url()), TSystem_Exception);
    });
    const auto request = fSettings->CreateRequest(60000);
    fAnswer = [&](const QByteArray&) {
        request->Cancel();
        return QByteArray();
    };
    Work([&] { EXPECT_THROW(fSettings->ConnectionAvailable(*request, Url()), TSystem_Exception); });
    EXPECT_THROW(fSettings->ConnectionAvailable(*request, Url()), TAssertion_Exception);  // here is the GUI thread
}
