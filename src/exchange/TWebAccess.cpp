#include "exchange/TWebAccess.h"

#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "core/TProgramStatus.h"
#include "core/Texts.h"
#include "exchange/WebAddresses.h"
#include "interfaces/THelpMessageData.h"
#include "partslist/TPartslistMgr.h"

using namespace Qt::Literals::StringLiterals;

static void TellUser(const QString& aWindow, const QString& aHeader, const QString& aText,
                     TMsgHandlingType aHandling = TMsgHandlingType::MhNoAction) {
    if (aText.isEmpty()) return;
    gHelpMessageData.Init();
    gHelpMessageData.HeaderWindow = aWindow;
    gHelpMessageData.HeaderBlock = aHeader;
    gHelpMessageData.MessageText = aText;
    gHelpMessageData.CloseWindowHandling = aHandling;
    gBroker->SetMessage(msgShowMessage);
    gHelpMessageData.Init();
}

// ---- jobs

void TWebAccess::Start(TWebThread::TJob aJob, const TPARTSLISTITEM* aItem,
                       std::function<void(const TWebThread&)> aDone) {
    const auto thread = std::make_shared<TWebThread>(aJob, aItem);
    thread->OnTerminate = [this, &job = *thread, done = std::move(aDone)] {
        std::erase_if(fThreads, [&](const auto& a) { return a.get() == &job; });  // it keeps itself until its end
        if (job.HasInternetAccess) gProgramStatus.HasInternetAccess = *job.HasInternetAccess;
        if (done && !job.Terminated()) done(job);
    };
    fThreads.push_back(thread);
    thread->Start();
}

void TWebAccess::EndJobsOfPage() {
    for (const auto& thread : fThreads)
        if (thread->IsOfPage()) thread->Cancel();
    fWhenPictureFetched = nullptr;
}

void TWebAccess::TerminateThreads() {
    for (const auto& thread : fThreads) {
        thread->OnTerminate = nullptr;
        thread->Cancel();
    }
    for (const auto& thread : fThreads) thread->WaitFor();
    fThreads.clear();
    fWhenPictureFetched = nullptr;
}

void TWebAccess::CheckConnection() {
    gProgramStatus.HasInternetAccess = false;
    gProgramStatus.SupportPortalVersion = u"-1"_s;
    Start(TWebThread::TJob::Internet, nullptr, [](const TWebThread& aJob) {
        gProgramStatus.SupportPortalVersion = aJob.SupportPortalVersion;
        gBroker->SetMessage(msgWebCheckDone);
    });
}

void TWebAccess::SetKyrelStatistics() {
    Start(TWebThread::TJob::Statistics, nullptr,
          [](const TWebThread& aJob) { gProgramStatus.IsVantoExpertUser = aJob.IsExpertUser; });
}

void TWebAccess::OpenDocumentation(const TPARTSLISTITEM* aItem) {
    if (!aItem) return;
    Start(TWebThread::TJob::Documentation, aItem, [](const TWebThread& aJob) {
        OpenPage(aJob.Address);
        TellUser(u"Online PDF"_s, aJob.HeaderBlock, aJob.MessageText);
    });
}

std::optional<QImage> TWebAccess::GetAccessoryImage(const TPARTSLISTITEM& aItem, std::function<void()> aWhenFetched) {
    const QString partNo = aItem.getPartNumberIncludingOptions();
    if (partNo == fPictureOf) return fPicture;
    if (!aItem.IsPartNoValid() || PictureAddress(aItem).isEmpty()) return QImage();
    if (!std::exchange(fWhenPictureFetched, std::move(aWhenFetched)))
        Start(TWebThread::TJob::Picture, &aItem, [=, this](const TWebThread& aJob) {
            fPictureOf = partNo;
            fPicture = aJob.Picture;
            std::exchange(fWhenPictureFetched, nullptr)();
        });
    return {};
}

// ---- basket

static bool HasRequiredAccessory(const QStringList& aAccessories) {
    return std::ranges::any_of(aAccessories,
                               [](const QString& a) { return gPartsList->ItemFromPartslist(a.section(u'=', 1)); });
}

// What the user should know of the items, in their order. False: one without part number keeps them from the shop.
static bool CreateBasketExportHint(QString& aHint) {
    using enum TPartsListComponent;
    const QString option = WebSetting("ShopControllerOption"), page = u"~100_Page '~Partslist':"_s + LineBreak;
    // "type code=part number;type code=part number"
    const QStringList accessories = WebSetting("ShopControllerAccessories").split(u';', Qt::SkipEmptyParts);
    int row = 0;
    for (const auto& item : gPartsList->List()) {
        const QString place = u"~Row %1"_s.arg(++row) + LineBreak + u"  -> "_s;
        if (!item->IsPartNoValid() && item->TypeOfComponent != PcBrakeResistor) {
            aHint += page +
                     (item->IsVantoCataloguePart ? u"~Select ~ShopExport_2: "_s
                                                 : u"~NotExisting ~in ~Catalogue, ~PleaseContactVanto: "_s) +
                     place + item->OrderCode();
            return false;
        }
        if (!item->IsPartNoValid())
            aHint += page + u"* ~Export ~without ~BrakingResistor"_s + LineBreak + u"  "_s + place + item->OrderCode() +
                     LineBreak + LineBreak;
        if (item->TypeOfComponent != PcControl || option.isEmpty() || !item->OrderCode().contains(option) ||
            HasRequiredAccessory(accessories))
            continue;
        aHint += u"~PleaseNote"_s + LineBreak + u"* ~Export ~with ~Controller: "_s + item->OrderCode() + LineBreak +
                 u"  "_s + place + u"~Select ~Accessories:"_s + LineBreak;
        for (const QString& accessory : accessories)
            aHint += u"\t- "_s + QString(accessory).replace(u'=', u" \t "_s) + LineBreak;
        aHint += u"     ~in Vanto Online ~basket"_s + LineBreak + LineBreak;
    }
    return true;
}

void TWebAccess::AddToBasket() {
    QString hint;
    const bool isComplete = CreateBasketExportHint(hint) && gPartsList->IsValid();
    if (isComplete && !OpenPage(BasketAddress(*gPartsList)))
        hint = u"~msgShopNotOpened"_s + LineBreak + LineBreak + u"config.json: WebShop = "_s + WebSetting("WebShop");
    TellUser(u"~PartsList / ~ShopExport_2"_s, u"~Export Vanto Online ~basket"_s, hint,
             isComplete ? TMsgHandlingType::MhNoAction : TMsgHandlingType::MhInputValue);
}

// ---- pages

void TWebAccess::AddPageLine(const QString& aText, int aIndent) {
    fOffset += qMax(0, aIndent);
    fPage += QString(fOffset, u' ') + aText;
    fOffset = qMax(0, fOffset + qMin(0, aIndent));
}

void TWebAccess::AddPageCell(const QString& aText) { AddPageLine(u"<td>%1</td>"_s.arg(aText.toHtmlEscaped())); }

void TWebAccess::AddPageHiddenInput(const QString& aName, int aIndex, const QString& aValue) {
    AddPageLine(uR"(<input name="%1_%2" value="%3" type="hidden">)"_s.arg(
        aName.toHtmlEscaped(), QString::number(aIndex), aValue.toHtmlEscaped()));
}

// ---- messages

void TWebAccess::AddActions() {
    const auto selected = [] { return PartslistMgr().GetSelectedItem(); };
    const auto openPage = [=](QString (*aAddress)(const TPARTSLISTITEM&)) {
        return [=](auto&) {
            if (const auto item = selected()) OpenPage(aAddress(*item));
        };
    };
    const auto isSet = [](std::initializer_list<const char*> aSettings) {
        return std::ranges::none_of(aSettings, [](auto* a) { return WebSetting(a).isEmpty(); });
    };
    auto& actions = gBroker->Actions;
    if (isSet({"WebSite"})) actions[msgCheckInternet] = [this](auto&) { CheckConnection(); };
    if (isSet({"WebSite", "CatalogueFolder", "DocumentListPage", "DocumentListName", "DocumentsPage"}))
        actions[msgWebOnlineDocumentation] = [=, this](auto& a) {  // the kind of component; 0: the chosen item
            const auto component = TPartsListComponent(a.Whole());
            const bool isChosen = component == TPartsListComponent::PcNone;
            OpenDocumentation((isChosen ? selected() : gPartsList->ItemFromPartslist(component)).get());
        };
    if (isSet({"WebSite", "CadPage", "CadAccount"})) actions[msgOpenCadPage] = openPage(CadPageAddress);
    if (isSet({"WebSite", "DataSheetPage"})) actions[msgOpenDataSheetPage] = openPage(DataSheetAddress);
    actions[msgExportPartsList] = [this, toFile = actions.value(msgExportPartsList)](auto& a) {
        constexpr int basket = 3;
        if (a.Whole() == basket)
            AddToBasket();
        else if (toFile)
            toFile(a);
    };
}
