#pragma once

#include <QString>

class TBillOfMaterials;
class TPARTSLISTITEM;

// Addresses of the maker's web services. Hosts and page names are settings in config.json, none is built in: an address
// is "" while one of its settings is missing, and what needs it isn't offered. GUI thread.
QString WebSetting(const char* aName);
bool OpenPage(const QString& aAddress);  // in the browser; only http and https, as answers of web sites name pages too

QString WebSite();           // "WebSite": with http or https, no '/' at the end
QString VersionAddress();    // also "SupportPortalId"
QString HomeAddress();       // of the site in the user's language
QString DownloadAddress();   // there, also "DownloadPage": new versions
QString WorldwideAddress();  // there, also "WorldwidePage": branches
QString CatalogueFolder();   // also "CatalogueFolder"; '/' at the end
// The further ones need the catalogue too.
QString DocumentListAddress(const TPARTSLISTITEM& aItem);   // "DocumentListPage", "DocumentListName"
QString PictureAddress(const TPARTSLISTITEM& aItem);        // "PicturePage", "PictureName"
QString DocumentsPageAddress(const TPARTSLISTITEM& aItem);  // "DocumentsPage"
QString CadPageAddress(const TPARTSLISTITEM& aItem);        // "CadPage", "CadAccount"
QString DataSheetAddress(const TPARTSLISTITEM& aItem);      // "DataSheetPage"
// Fills the basket of the "WebShop". A braking resistor without part number is left out.
QString BasketAddress(const TBillOfMaterials& aPartsList);
