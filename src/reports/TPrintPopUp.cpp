#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "core/TProgramStatus.h"
#include "interfaces/IVelmora.h"
#include "model/TMotionTask.h"
#include "reports/ReportActions.h"
#include "reports/TSendMail.h"
#include "views/Captions.h"
#include "views/DialogFrames.h"
#include "views/MainPages.h"
#include "views/TPopUp.h"

using enum TDocuType;

// Which documents to print, and what to do with them. Result lists stand for themselves: they exclude all others.
class TPrintPopUp : public TPopUp {
public:
    TPrintPopUp() : TPopUp(QStringLiteral("TFramePrintDialog")) {}
    void SetEvents() override;
    void Update() override;
    THelpMsg DefaultHelp() const override { return 4; }
    void Closed(int) override {
        gVelmora->RemoveReport();
        if (gProgramStatus.PrintDocumentation == fOffered) gProgramStatus.PrintDocumentation = fChosen;  // for later
    }

private:
    struct TGroup {
        TVantoCheckListBox& List;
        QList<TDocuType> Kinds;
    };
    QList<TGroup> Groups() const {
        auto& form = Form<TFramePrintDialog>();
        return {{form.cbPrintDocuSpec, IVelmora::DocuSpecTypes()},
                {form.cbPrintDocuSolution, IVelmora::DocuSolutionTypes()},
                {form.cbPrintDocuDetails, IVelmora::DocuDetailsTypes()},
                {form.cbPrintResultList, IVelmora::DocuResultTypes()}};
    }
    static int ValidBits(const QList<TDocuType>& aKinds) {
        int bits = 0;
        for (const TDocuType kind : aKinds) bits |= DocuType_IsValid(kind) << int(kind);
        return bits;
    }
    static int DefaultDocuments();
    void Select(int aDocuments);
    void Clicked(const TGroup& aGroup);
    int fChosen = 0, fOffered = -1;  // documents that can't be printed now, and those ticked in their place
};
POPUP(TPrintPopUp)

static int ResultBits() { return 1 << int(DtResultList) | 1 << int(DtResultCompare); }

int TPrintPopUp::DefaultDocuments() {
    if (DocuType_IsValid(DtProposal)) return 1 << int(DtProposal) | 1 << int(DtPartsList);
    if (!HasPrintableResults()) return 1 << int(DtInquiry);
    return ValidBits(IVelmora::DocuSpecTypes());  // the drive can't be ordered: everything about the task
}

void TPrintPopUp::Select(int aDocuments) {
    if (aDocuments == 0) aDocuments = DefaultDocuments();
    gBroker->SetMessage(msgSetPrintDocumentation, aDocuments);
    for (const TGroup& group : Groups())
        for (int i = 0; i < group.Kinds.size(); ++i) group.List.SetValue(i, (aDocuments >> int(group.Kinds[i])) & 1);
}

void TPrintPopUp::Clicked(const TGroup& aGroup) {
    const int before = gProgramStatus.PrintDocumentation;
    const TDocuType kind = aGroup.Kinds[aGroup.List.ItemIndex()];
    const int results = ResultBits(), bit = 1 << int(kind);
    int documents = aGroup.List.IsChecked(aGroup.List.ItemIndex()) ? before | bit : before & ~bit;
    documents &= bit & results ? results : ~results;
    Select(documents == 0 ? before : documents);  // the last tick stays
}

void TPrintPopUp::SetEvents() {
    auto& form = Form<TFramePrintDialog>();
    for (const TGroup& group : Groups()) group.List.OnClickCheck = [this, group] { Clicked(group); };
    form.btPrintDefault.OnClick = [this] { Select(0); };
    form.ButtonPrintAll.OnClick = [this] {
        int documents = 0;
        for (const TGroup& group : Groups()) documents |= ValidBits(group.Kinds);
        Select(documents & ~ResultBits());
    };
    form.cbChangePdfOptions.OnClickCheck = [&form] {
        gProgramStatus.IsChangePdfOptionsAllowed = form.cbChangePdfOptions.IsChecked(0);
    };
    const auto send = [](TVantoButton& aButton, int aMessage) {
        aButton.OnClick = [aMessage] { gBroker->SetMessage(aMessage); };
    };
    send(form.btPrintPreview, msgPrintPreview);
    send(form.BtPrintExecute, msgPrint);
    send(form.btSaveAsPdfDefault, msgSaveReportFile);
    send(form.btnSendMail, msgSendMail);
}

void TPrintPopUp::Update() {
    auto& form = Form<TFramePrintDialog>();
    form.lbInputsNewer.setVisible(!HasPrintableResults());
    const bool isEnabled = gProgramStatus.fEnabledPages.contains(quint8(OwnMainPage(PgResults)));
    ShowText(form.lbInputsNewer, isEnabled ? QStringLiteral("~msgInputsNewer") : QStringLiteral("~msgInputsNewerTabs"));
    form.btnSendMail.setEnabled(!TSendMail::SupportAddress().isEmpty());
    form.cbPrintDocuDetails.setVisible(!IsRotary());
    form.cbChangePdfOptions.SetValue(0, gProgramStatus.IsChangePdfOptionsAllowed);
    int valid = 0;
    for (const TGroup& group : Groups()) {
        const int bits = ValidBits(group.Kinds);
        for (int i = 0; i < group.Kinds.size(); ++i) group.List.ItemEnabled(i, (bits >> int(group.Kinds[i])) & 1);
        valid |= bits;
    }
    const int chosen = gProgramStatus.PrintDocumentation;
    Select(chosen & valid);
    if (gProgramStatus.PrintDocumentation == chosen) return;
    fChosen = chosen;
    fOffered = gProgramStatus.PrintDocumentation;
}
