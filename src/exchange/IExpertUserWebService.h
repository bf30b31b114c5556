#pragma once

#include <QList>
#include <QStringList>
#include <functional>
#include <memory>

// The maker's service that administers who may use the expert functions: remote calls as SOAP over HTTP. They wait for
// the answer, so they are made on worker threads; without one they raise a TSystem_Exception.
class IExpertUserWebService {
public:
    using TArguments = QList<std::pair<QString, QString>>;  // name and value
    // Posts a text to an address, with the name of the operation, and gives the answer.
    using TSend = std::function<QByteArray(const QString& aAddress, const QByteArray& aAction, const QString& aText)>;
    IExpertUserWebService(const QString& aDescription, TSend aSend);

    QString GetExpertUserList() { return Call("GetExpertUserList"); }
    QString GetRegExpertUserList() { return Call("GetRegExpertUserList"); }
    int GetExpertUserCount() { return Call("GetExpertUserCount").toInt(); }
    int GetRegExpertUserCount() { return Call("GetRegExpertUserCount").toInt(); }
    int AddUser(const QString& aUser) { return Call("AddUser", {{"aUser", aUser}}).toInt(); }
    bool EditUser(int aUserId, const QString& aUser) {
        return Call("EditUser", {{"aUserId", QString::number(aUserId)}, {"aUser", aUser}}) == u"true";
    }
    bool DelUser(int aUserId) { return Call("DelUser", {{"aUserId", QString::number(aUserId)}}) == u"true"; }
    bool CheckLogin(const QString& aLogin) { return Call("CheckLogin", {{"aLogin", aLogin}}) == u"true"; }

private:
    QString Call(const QString& aOperation, const TArguments& aArguments = {});

    const QString fAddress;
    QStringList fOperations;  // as the service spells them
    const TSend fSend;
};

QString ExpertServiceWsdl(const QString& aHost);  // describes the service: operations and address
// With the description that lies in the user's folder; nothing: there is none. aHost "": that of the description.
std::unique_ptr<IExpertUserWebService> GetIExpertUserWebService(const QString& aWsdlFile, const QString& aHost,
                                                                IExpertUserWebService::TSend aSend);
