#include <QDialog>
#include <QElapsedTimer>
#include <QPointer>
#include <QTextEdit>
#include <QVBoxLayout>
#include "core/Files.h"
#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "core/TBusyCursor.h"
#include "core/TProgramStatus.h"
#include "database/IADSDatabase.h"
#include "exchange/TRadEdo.h"
#include "interfaces/IDialogs.h"
#include "model/TMotionProfileListMgr.h"
#include "model/TMotionTask.h"
#include "model/TProductFilter_Input.h"
#include "pages/TDebugForm.h"
#include "pages/TPage.h"
#include "results/TControllerPositionListManager.h"
#include "selection/TFilterManager.h"
#include "views/TDialogs.h"
#include "views/TfrDebugFrame.h"

using namespace Qt::Literals::StringLiterals;

// A statement, a condition or a list in full. Developers' texts aren't translated.
struct TDebugSqlBox {
    static void ShowYourself(const QString& aCaption, const QString& aHeader, const QString& aSqlStatement) {
        QDialog box(DialogOwner());
        box.setWindowTitle(aCaption);
        box.resize(900, 500);
        QTextEdit text;
        text.setReadOnly(true);
        if (!aHeader.isEmpty()) text.append(u"<b>%1</b>"_s.arg(aHeader.toHtmlEscaped()));
        text.append(u"<span style='white-space: pre-wrap'>%1</span>"_s.arg(aSqlStatement.toHtmlEscaped()));
        text.moveCursor(QTextCursor::Start);
        QVBoxLayout layout(&box);
        layout.addWidget(&text);
        box.exec();
    }
};

static IQuery_Intf& Rows() { return *gDatabase->GetDebugQuery(); }

// Why the result list lacks the system in the current row; "" when nothing of this explains it.
static QStringList ReasonsForMissing(IDataset_Intf& aSystem) {
    const auto value = [&](const QString& aField) { return aSystem.Field_Get(aField).GetAsFloat(); };
    QStringList reasons;
    const auto exceeded = [&](const QString& aWhat, double aLeft, const QString& aSign, double aRight) {
        reasons += u"%1 %2 %3 %4"_s.arg(aWhat).arg(aLeft).arg(aSign).arg(aRight);
    };
    constexpr double storedEnergy = 0.7;  // J, taken by a motor with integrated controller
    const int motor = aSystem.Field_Get(u"MOT_TYP_MOTDAT"_s).GetAsInteger();
    if (motor == 5 && value(u"BrakingEnergyMax"_s) > storedEnergy)
        exceeded(u"Resistor energy value [Ws]:"_s, storedEnergy, u"<"_s, value(u"BrakingEnergyMax"_s));
    if (motor == 1 && value(u"R_CHOPPER_CONTROL"_s) > value(u"Chopper"_s))
        exceeded(u"Resistor value calc [Ohm]:"_s, value(u"Chopper"_s), u"<"_s, value(u"R_CHOPPER_CONTROL"_s));
    else if (motor == 1 && value(u"R_CHOPPER_CONTROL"_s) > 0 &&
             value(u"P_NENN_CHOPPER_CONTROL"_s) < value(u"PowerChopper"_s))
        exceeded(u"Resistor power value calc [W]:"_s, value(u"PowerChopper"_s), u">"_s,
                 value(u"P_NENN_CHOPPER_CONTROL"_s));

    const int system = aSystem.Field_Get(u"SystemId"_s).GetAsInteger();
    double cycle = 0;
    for (int i = 0; i < gMotionProfileListMgr.GetStepCount(); ++i) {
        const auto* step = gControllerPositionListManager->GetControllerPositionResult(i, system);
        if (!step) break;
        cycle += step->PlanningTime;
        const double time = step->PlanningTime - step->PauseTime;
        if (!TResultFilter::FilterTravelTimeMpStep(i, time))
            reasons += u"Travel time limit exceeded (step %1) %2"_s.arg(i).arg(time);
    }
    if (!TResultFilter::FilterTimeLimitResult(cycle)) reasons += u"Total cycle time exceeded: %1"_s.arg(cycle);

    const double life = value(u"LifeDisplacementSpindle"_s);
    const double required = gMotionTask_Input->ServiceLifeDisplaceCircBalls.Value;
    if (life > 0 && life < required) exceeded(u"Required service life not reached:"_s, life, u"<"_s, required);
    if (aSystem.Field_Get(u"MOT_SIZE_"_s).GetAsString() == u"0")  // its order code doesn't tell what the motor is
        exceeded(u"Power value calc [W]:"_s, value(u"PowerChopper"_s), u">"_s, value(u"P_NENN_CHOPPER_CONTROL"_s));
    if (!reasons.isEmpty()) return reasons;

    const QString size = aSystem.Field_Get(u"ZYL_DURCH_MECHDATA"_s).GetAsString();
    if (gProductFilter_Res->IsOptSizesAxis &&
        !gFilterManager->Results().OptSizeZylElkList.contains(aSystem.Field_Get(u"NUMMER_ALLOCELK"_s).GetAsString()))
        return {u"Size %1 beside optimum range"_s.arg(size)};
    if (!gProductFilter_Res->IsOptSizesAxis && !gProductFilter_Res->AxisSize.contains(size))
        return {u"Axis size NOT in ResFilter (%1)"_s.arg(size)};
    return {u"Reason not described (yet)"_s};
}

// Runs the conditions that the filters made last, any of them together, and says why a system isn't in the result list.
class TDebugPage : public TfrDebugFrame, public TPage {
public:
    using TfrDebugFrame::TfrDebugFrame;

    void SetEvents() override {
        PageControl.OnClick = [this] { PageChange(); };
        for (const auto& tab : tabs) tab->list.installEventFilter(this);
        tabs[Matrix]->input.SetText(u"CONTAINS(drv_typ_zyldat, '1111')"_s);
        tabs[Files]->list.OnClickCheck = [this] { EnableCreate(); };
        EnableCreate();
    }
    void Begin() override { PageChange(); }

private:
    enum TTabs { System, Actuator, Motor, MotorNames, Controller, Result, Matrix, Accessories, Files };
    TTab& Active() { return *tabs[size_t(PageControl.TabIndex())]; }
    void EnableCreate() { tabs[Files]->buttons[0]->setEnabled(tabs[Files]->list.CheckedValues() != 0); }

    void PageChange() {
        ShowTab(PageControl.TabIndex());
        switch (PageControl.TabIndex()) {
            case System:
                gBroker->SetMessage(msgActivateFilter, FtSystemNow, u"TRUE"_s);
                break;
            case Actuator:
                gBroker->SetMessage(msgRunFilterDiagnosis, 2);
                break;
            case Motor:
                gBroker->SetMessage(msgMotorDebugFilter);
                break;
            case MotorNames:
                gBroker->SetMessage(msgMotorNamesDebugFilter);
                break;
            case Controller:
                gBroker->SetMessage(msgControllerNamesDebugFilter);
                break;
            case Accessories:
                Rows().Query(u"SELECT * FROM "_s + gDatabase->GetZD_ACCTMP()->GetTableName());
                return ShowRows();
            default:
                break;
        }
        ShowFilter();
    }
    void ShowFilter() {
        const TProgramStatus& status = gProgramStatus;
        const QStringList* lists[] = {&status.DebugSystemFilter,     &status.DebugActuatorFilter,
                                      &status.DebugMotorFilter,      &status.DebugMotorFilter,
                                      &status.DebugControllerFilter, &status.DebugResultFilter};
        const int tab = PageControl.TabIndex();
        if (tab > Result) return;
        fConditions = *lists[tab];
        QStringList lines;
        for (const QString& condition : fConditions) lines += condition.simplified().left(150);
        Active().list.SetItems(lines);
    }
    QStringList Ticked() {
        QStringList ticked;
        for (int i = 0; i < fConditions.size(); ++i)
            if (Active().list.IsChecked(i)) ticked += fConditions[i];
        return ticked;
    }

    void Execute(TCommand aCommand) override {
        TTab& tab = Active();
        switch (aCommand) {
            case TCommand::StartFilter:
                return StartFilter();
            case TCommand::ClearFilter:
                Rows().Close();
                TickAll(false);
                return ShowRows();
            case TCommand::TickAll:
                return TickAll(true);
            case TCommand::TickNone:
                return TickAll(false);
            case TCommand::ShowRows:
                if (!tab.input.Text().isEmpty()) Rows().Filter(tab.input.Text());
                return ShowRows();
            case TCommand::ShowAllRows:
                Rows().Filter_Reset();
                tab.input.SetText({});
                return ShowRows();
            case TCommand::CheckBrackets:
                return CheckBrackets();
            case TCommand::ExportRows:
                return Export();
            case TCommand::ShowPassedResults:
                return CheckResults(true);
            case TCommand::ShowMissingResults:
                return CheckResults(false);
            case TCommand::ShowInputs:
                if (!fInputs) fInputs = new TDebugForm(window());
                fInputs->Update();
                return fInputs->show();
            case TCommand::CreateFiles:
                return TRadEdo::CreateGuiPro_RadEdo(tab.list.IsChecked(0), tab.list.IsChecked(1));
        }
    }
    void CheckBrackets() {
        QStringList lines;
        for (const QString& condition : fConditions)
            lines += u"%1\nKlammer auf = %2\nKlammer zu  = %3\n"_s.arg(condition)
                         .arg(condition.count(u'('))
                         .arg(condition.count(u')'));
        TDebugSqlBox::ShowYourself(Active().caption, {}, lines.join(u'\n'));
    }
    void TickAll(bool aOn) {
        for (int i = 0; i < Active().list.Count(); ++i) Active().list.SetValue(i, aOn);
    }

    void StartFilter() {
        const TBusyCursor busy;
        constexpr int headers[] = {FtSystemNow, 38, 66, 71, 40};
        const int tab = PageControl.TabIndex();
        const QString header = TAFILTER::CreateSQLHeader({}, headers[tab]);
        const QStringList ticked = Ticked();
        QElapsedTimer time;
        time.start();
        if (!header.isEmpty() && !(ticked.isEmpty() && !header.contains(u"WHERE"_s, Qt::CaseInsensitive))) {
            const QString order =
                tab == Actuator ? u" ORDER BY NUMMER%1, ZYL_NAME%1, DRV_TYP%1, ZYL_DURCH%1"_s.arg(
                                      gProgramStatus.ActiveTableNameMech)
                : tab == Motor ? u" ORDER BY MOT_NR%1, CONT_NR%1, GTR_NR%1"_s.arg(gProgramStatus.ActiveTableNameDrive)
                               : QString();
            Rows().Query(ticked, header, order);
            ShowRows();
        }
        Active().time.SetCaption(u"%1 ms"_s.arg(time.elapsed()));
    }

    // The number of rows, and the first of them.
    void ShowRows() {
        TTab& tab = Active();
        constexpr int mostRows = 1000;
        const int count = Rows().GetActive() ? Rows().RecordCount() : 0;
        const QStringList fields = Rows().GetActive() ? Rows().GetFields() : QStringList();
        tab.count.SetText(QString::number(count));
        tab.grid.SetColCount(int(fields.size()));
        tab.grid.SetRowCount(1 + qMin(count, mostRows));
        tab.grid.SetFixedRows(1);
        for (int col = 0; col < fields.size(); ++col) {
            tab.grid.SetColWidth(col, 100);
            tab.grid.SetCells(col, 0, fields[col]);
        }
        if (count > 0) Rows().First();
        for (int row = 1; row < tab.grid.RowCount(); ++row, Rows().Next())
            for (int col = 0; col < fields.size(); ++col)
                tab.grid.SetCells(col, row, Rows().Field_Get(fields[col]).GetAsString());
    }

    static void Export() {
        if (!Rows().GetActive()) return;
        const QString name = gDialogs->GetSaveFileName(u"csv"_s);
        TFileWriter file;
        if (name.isEmpty()) return;
        bool isWritten = file.Initialize(name, true);
        const QStringList fields = Rows().GetFields();
        file.WriteNoTimestamp(fields.join(u';'), true);
        for (Rows().First(); !Rows().GetEof(); Rows().Next()) {
            QStringList cells;
            for (const QString& field : fields)
                cells += u'"' + Rows().Field_Get(field).GetAsString().replace(u'"', u"\"\""_s) + u'"';
            file.WriteNoTimestamp(cells.join(u';'), true);
        }
        isWritten = isWritten && file.Commit();
        if (!isWritten) gDialogs->ShowWarning(file.Error());
    }

    // Every simulated system that passes the ticked conditions, or each of the others with the reasons.
    void CheckResults(bool aPassed) {
        const TBusyCursor busy;
        const QString all = u"SELECT * FROM "_s + gDatabase->GetZd_Result()->GetTableName();
        QSet<int> passed;
        Rows().Query(Ticked(), all, {});
        for (; !Rows().GetEof(); Rows().Next()) passed += Rows().Field_Get(u"SystemId"_s).GetAsInteger();
        Active().count.SetText(QString::number(passed.size()));
        QStringList lines{
            u"In order to check optimum sizes filter:"_s,
            u"Deselect the last result-filter condition and look for the allocation numbers in the list below."_s,
            u"="_s.repeated(100),
            {}};
        const auto systems = gDatabase->CreateQuery();
        systems->Query(
            u"SELECT *, (SELECT SPINDEL_ST_MECHDATA FROM ZD_MECHDATA WHERE NUMMER_MECHDATA = MECH_NR_ALLOCELK) AS Pitch"_s +
            all.mid(QLatin1String("SELECT *").size()));
        for (int row = 0; !systems->GetEof(); systems->Next(), ++row) {
            const auto text = [&](const QString& aField) { return systems->Field_Get(aField).GetAsString(); };
            const int id = systems->Field_Get(u"SystemId"_s).GetAsInteger();
            if (passed.contains(id) != aPassed) continue;
            const double pitch = systems->Field_Get(u"Pitch"_s).GetAsFloat();
            const QString size = text(u"ZYL_DURCH_MECHDATA"_s),
                          axis =
                              size == u"0" ? QString() : size + (pitch > 0 ? u", Pitch=%1"_s.arg(pitch) : u", is TB"_s);
            const QString system = u"%1 %2 %3: %4-%5, %6, %7:1, NrAlloc=%8"_s.arg(
                QString::number(row), aPassed ? u"Result ok., ID ="_s : u"ZD_Result-ID missing"_s, QString::number(id),
                text(u"ZYL_NAME_MECHDATA"_s), axis, text(u"MOT_NAME_MOTDAT"_s), text(u"GTR_I_GTRDAT"_s),
                text(u"NUMMER_ALLOCELK"_s));
            lines += aPassed ? system : system + u", "_s + ReasonsForMissing(*systems).join(u", "_s);
        }
        TDebugSqlBox::ShowYourself(Active().caption, {}, lines.join(u'\n'));
    }

    // A right click shows the condition in full.
    bool eventFilter(QObject* aObject, QEvent* aEvent) override {
        TVantoCheckListBox& list = Active().list;
        if (aEvent->type() != QEvent::ContextMenu || aObject != &list)
            return TfrDebugFrame::eventFilter(aObject, aEvent);
        for (int i = 0; i < fConditions.size(); ++i)
            if (list.GetItem(i) && list.GetItem(i) == list.GetSelectedItem())
                TDebugSqlBox::ShowYourself(u"Debug SQL-Filter-String"_s, {}, fConditions[i]);
        return true;
    }

    QStringList fConditions;  // of the active tab
    QPointer<TDebugForm> fInputs;
};
PAGE(TDebugPage)
