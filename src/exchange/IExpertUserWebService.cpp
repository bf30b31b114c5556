/*
 * A small SOAP client for the user service, together with the service description it can work
 * from. GetIExpertUserWebService() reads a description from a file, optionally points it to
 * another host, and builds the client, which takes the address and the operation names from that
 * text. Call() then writes the request, passes it to the send function given at construction and
 * picks the result out of the answer. ExpertServiceWsdl() produces a description for a host, using
 * the same namespace and encoding as the requests.
 */
#include "exchange/IExpertUserWebService.h"

#include <QFile>
#include <QRegularExpression>
#include <QUrl>
#include <QXmlStreamReader>

#include "core/Exceptions.h"
#include "model/TDataManager.h"

using namespace Qt::Literals::StringLiterals;

constexpr auto cNamespace = "urn:ExpertUserWebServiceIntf-IExpertUserWebService"_L1;
constexpr auto cEncoding = "http://schemas.xmlsoap.org/soap/encoding/"_L1;

// Takes the text between the first location=" and the next quote; without one the address is
// empty.
static QString AddressIn(const QString& aDescription) {
    return aDescription.section(u"location=\""_s, 1).section(u'"', 0, 0);
}

IExpertUserWebService::IExpertUserWebService(const QString& aDescription, TSend aSend)
    : fAddress(AddressIn(aDescription)), fSend(std::move(aSend)) {
    // Matches the unprefixed operation elements, not soap:operation. Names found under both
    // portType and binding are stored twice, which does no harm because Call() takes the first
    // match.
    static const QRegularExpression name(u"<operation\\s+name=\"(\\w+)\""_s);
    for (auto it = name.globalMatch(aDescription); it.hasNext();) fOperations += it.next().captured(1);
}

QString IExpertUserWebService::Call(const QString& aOperation, const TArguments& aArguments) {
    // The search ignores case but wants the whole name, so GetExpertUserList is sent as
    // getExpertUserList, the spelling of the description. The name serves as a pattern and should
    // be a plain word. An unknown one is sent as given.
    const auto known = fOperations.indexOf(QRegularExpression(aOperation, QRegularExpression::CaseInsensitiveOption));
    const QString operation = known < 0 ? aOperation : fOperations[known];
    const QString soap = u"http://schemas.xmlsoap.org/soap/envelope/"_s;
    QString text;
    QXmlStreamWriter request(&text);
    request.writeStartDocument();
    request.writeStartElement(soap, u"Envelope"_s);
    request.writeStartElement(soap, u"Body"_s);
    request.writeStartElement(cNamespace, operation);
    request.writeAttribute(soap, u"encodingStyle"_s, cEncoding);
    // The arguments keep the caller's order, and the writer escapes special characters in their
    // values.
    for (const auto& [name, value] : aArguments) request.writeTextElement(name, value);
    // Closes the operation, Body and Envelope elements too.
    request.writeEndDocument();

    // The second argument is the SOAP action, namespace and operation joined by #, as the bindings
    // below declare it.
    QXmlStreamReader answer(fSend(fAddress, (cNamespace + u'#' + operation).toLatin1(), text));
    // The first element named return holds the result, whatever its prefix. A broken answer ends
    // the loop as well and leads to the exception.
    while (!answer.atEnd())
        if (answer.readNext() == QXmlStreamReader::StartElement && answer.name() == u"return")
            return answer.readElementText();
    throw TSystem_Exception(u"no result of "_s + operation);
}

QString ExpertServiceWsdl(const QString& aHost) {
// Joins string literals at compile time, so the arguments of an operation can be written side by
// side.
#define PART(Name, Type) "<part name=\"" Name "\" type=\"xs:" Type "\"/>"
    const struct {
        const char *Name, *Arguments, *Result;
    } operations[]{{"GetUserList", "", PART("return", "string")},
                   {"addUser", PART("aUser", "string"), PART("return", "int")},
                   {"editUser", PART("aUserId", "int") PART("aUser", "string"), PART("return", "boolean")},
                   {"delUser", PART("aUserId", "int"), PART("return", "boolean")},
                   {"checkLogin", PART("aLogin", "string"), PART("return", "boolean")},
                   {"getExpertUserList", "", PART("return", "string")},
                   {"getExpertUserCount", "", PART("return", "int")}};
#undef PART
    QString messages, ports, bindings;
    for (int number = 0; const auto& [name, arguments, result] : operations) {
        // The running number makes the message names unique, such as GetUserList0 and addUser1. It
        // counts operations without a port entry too, so messages and ports agree.
        const QString operation = QString::fromLatin1(name), id = operation + QString::number(number++);
        messages +=
            uR"(<message name="%1Request">%2</message><message name="%1Response">%3</message>
)"_s.arg(id, QString::fromLatin1(arguments), QString::fromLatin1(result));
        if (name != "GetUserList"_L1)  // has a binding only
            ports +=
                uR"(<operation name="%1"><input message="tns:%2Request"/><output message="tns:%2Response"/></operation>
)"_s.arg(operation, id);
        bindings +=
            uR"(<operation name="%1"><soap:operation soapAction="%2#%1" style="rpc"/>
  <input><soap:body use="encoded" encodingStyle="%3" namespace="%2"/></input>
  <output><soap:body use="encoded" encodingStyle="%3" namespace="%2"/></output></operation>
)"_s.arg(operation, cNamespace, cEncoding);
    }
    return uR"(<?xml version="1.0"?>
<definitions name="IExpertUserWebServiceservice" targetNamespace="http://tempuri.org/"
  xmlns="http://schemas.xmlsoap.org/wsdl/" xmlns:xs="http://www.w3.org/2001/XMLSchema" xmlns:tns="http://tempuri.org/"
  xmlns:soap="http://schemas.xmlsoap.org/wsdl/soap/" xmlns:soapenc="http://schemas.xmlsoap.org/soap/encoding/"
  xmlns:mime="http://schemas.xmlsoap.org/wsdl/mime/">
%1<portType name="IExpertUserWebService">
%2</portType>
<binding name="IExpertUserWebServicebinding" type="tns:IExpertUserWebService">
<soap:binding style="rpc" transport="http://schemas.xmlsoap.org/soap/http"/>
%3</binding>
<service name="IExpertUserWebServiceservice">
<port name="IExpertUserWebServicePort" binding="tns:IExpertUserWebServicebinding">
<soap:address location="http://%4/tarvik/ExpertUserWebService.exe/soap/IExpertUserWebService"/>
</port></service></definitions>
)"_s.arg(messages, ports, bindings, aHost);
}

// Returns null when the file can't be opened, which the caller has to check.
std::unique_ptr<IExpertUserWebService> GetIExpertUserWebService(const QString& aWsdlFile, const QString& aHost,
                                                                IExpertUserWebService::TSend aSend) {
    QFile file(aWsdlFile);
    if (!file.open(QIODevice::ReadOnly)) return nullptr;
    // Reads at most 1 MiB, so a wrong file can't fill the memory.
    constexpr int largest = 1 << 20;
    QStringList lines = QString::fromUtf8(file.read(largest)).split(u'\n');
    // Searches for the authority of the address together with its slashes, port included:
    // //server:8080 becomes // and aHost. An empty aHost leaves the description as it is.
    if (!aHost.isEmpty())
        TDataManager::ChangeWsdlLink(lines, u"//"_s + QUrl(AddressIn(lines.join(u'\n'))).authority(), u"//"_s + aHost);
    return std::make_unique<IExpertUserWebService>(lines.join(u'\n'), std::move(aSend));
}
