#include "exchange/WebAddresses.h"

#include <QUrl>

#include "core/Platform.h"
#include "database/IADSDatabase.h"
#include "model/ModelFunctions.h"
#include "model/TUserSettings.h"
#include "partslist/TBillOfMaterials.h"

using namespace Qt::Literals::StringLiterals;

bool OpenPage(const QString& aAddress) {
    const QString scheme = QUrl(aAddress).scheme();
    return (scheme == u"http" || scheme == u"https") && ShellExecuteOpen(aAddress);
}

QString WebSetting(const char* aName) { return gDatabase->GetConfigText(QLatin1StringView(aName)); }

// "" when a part is.
static QString Path(const QStringList& aParts) { return aParts.contains(QString()) ? QString() : aParts.join(u'/'); }

// Each value is encoded on its own: order codes hold '+', '&', '#' and '%'.
static QString Query(const QList<std::pair<QString, QString>>& aValues) {
    QStringList values;
    for (const auto& [name, value] : aValues)
        values += name + u'=' + QString::fromLatin1(QUrl::toPercentEncoding(value));
    return values.join(u'&');
}

static QString Address(const QString& aPage, const QList<std::pair<QString, QString>>& aValues) {
    for (const auto& [name, value] : aValues)
        if (value.isEmpty()) return {};
    return aPage.isEmpty() ? QString() : aPage + u'?' + Query(aValues);
}

static QString Language() { return gUserSettings_Input->LanguageName; }
static QString Guest() { return GetGuestUserName(Language()); }

QString WebSite() { return WebSetting("WebSite"); }
QString VersionAddress() { return Path({WebSite(), u"swd"_s, WebSetting("SupportPortalId"), u"version/"_s}); }
QString HomeAddress() { return Path({WebSite(), GetWebLocaleCode(Language())}); }
QString DownloadAddress() { return Path({HomeAddress(), WebSetting("DownloadPage")}); }
QString WorldwideAddress() { return Path({HomeAddress(), WebSetting("WorldwidePage")}); }
static QString Catalogue(const QStringList& aParts) { return Path(QStringList{WebSite(), u"cat"_s} + aParts); }
QString CatalogueFolder() {
    const QString folder = Catalogue({WebSetting("CatalogueFolder")});
    return folder.isEmpty() ? QString() : folder + u'/';
}
static QString InFolder(const char* aPage) { return Catalogue({WebSetting("CatalogueFolder"), WebSetting(aPage)}); }

QString DocumentListAddress(const TPARTSLISTITEM& aItem) {
    return Address(InFolder("DocumentListPage"), {{u"xR"_s, WebSetting("DocumentListName")},
                                                  {u"xU"_s, Guest()},
                                                  {u"xP"_s, Guest()},
                                                  {u"xL"_s, Language()},
                                                  {u"PartNo"_s, aItem.getPartNumberIncludingOptions()}});
}

QString PictureAddress(const TPARTSLISTITEM& aItem) {
    return Address(InFolder("PicturePage"), {{u"xB"_s, u"PartNo;%1;SI1"_s.arg(aItem.getPartNumberIncludingOptions())},
                                             {u"xR"_s, WebSetting("PictureName")},
                                             {u"xU"_s, Guest()},
                                             {u"xP"_s, Guest()}});
}

QString DocumentsPageAddress(const TPARTSLISTITEM& aItem) {
    return Address(Catalogue({WebSetting("DocumentsPage")}), {{u"lang"_s, GetLocaleFromLanguage(Language())},
                                                              {u"part"_s, aItem.getPartNumberIncludingOptions()}});
}

QString CadPageAddress(const TPARTSLISTITEM& aItem) {
    const QString account = WebSetting("CadAccount");
    return Address(Catalogue({WebSetting("CadPage")}), {{u"part"_s, aItem.getPartNumberIncludingOptions()},
                                                        {u"CADCallerId"_s, u"Velmora"_s},
                                                        {u"xU"_s, account},
                                                        {u"xP"_s, account},
                                                        {u"xL"_s, Language()}});
}

QString DataSheetAddress(const TPARTSLISTITEM& aItem) {
    return Address(Catalogue({GetLocaleFromLanguage(Language()), WebSetting("DataSheetPage")}),
                   {{u"part"_s, aItem.getPartNumberIncludingOptions()}, {u"pdf"_s, u"true"_s}});
}

QString BasketAddress(const TBillOfMaterials& aPartsList) {
    const QString shop = WebSetting("WebShop");
    if (shop.isEmpty()) return {};
    QStringList items;
    for (const auto& item : aPartsList.List()) {
        if (!item->IsPartNoValid()) continue;
        const QString number = QString::number(items.size());
        items += Query({{u"m_"_s + number, item->PartNo},
                        {u"ic1_"_s + number, item->OrderCode()},
                        {u"q_"_s + number, item->Quantity},
                        {u"xm_"_s + number, GetToken(item->OrderCode(), u"-"_s, 3)}});
    }
    return shop + u"/addtobasket/wrap?"_s + items.join(u'&');
}
