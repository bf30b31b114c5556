#pragma once

#include <QTcpServer>
#include <QTcpSocket>
#include <QTimer>
#include <functional>

// The other side of web requests, a server or a proxy on the loopback address.
class TWebServer {
public:
    TWebServer() {
        fServer.listen(QHostAddress::LocalHost);
        QObject::connect(&fServer, &QTcpServer::newConnection, [this] {
            QTcpSocket* socket = fServer.nextPendingConnection();
            QObject::connect(socket, &QTcpSocket::readyRead, socket, [this, socket] {
                const QByteArray request = socket->readAll();
                Requests += request;
                Send(*socket, Answer(request));
            });
        });
    }
    static QByteArray Text(const char* aStatus, const QByteArray& aText = "ok", const char* aHeaders = "") {
        return QByteArray("HTTP/1.1 ") + aStatus + "\r\n" + aHeaders +
               "Content-Length: " + QByteArray::number(aText.size()) + "\r\nConnection: close\r\n\r\n" + aText;
    }
    quint16 Port() const { return fServer.serverPort(); }
    QString Url() const { return QStringLiteral("http://127.0.0.1:%1").arg(Port()); }

    std::function<QByteArray(const QByteArray&)> Answer;
    QList<QByteArray> Requests;
    int Pause = 0;  // ms before each byte of an answer

private:
    void Send(QTcpSocket& aSocket, const QByteArray& aAnswer) const {
        if (aAnswer.isEmpty()) return;  // silence
        if (Pause == 0) {
            aSocket.write(aAnswer);
            return aSocket.disconnectFromHost();
        }
        aSocket.write(aAnswer.left(1));
        QTimer::singleShot(Pause, &aSocket, [=, this, &aSocket] { Send(aSocket, aAnswer.mid(1)); });
    }

    QTcpServer fServer;
};
