// Builds the parts list of every combination of the catalogue, and counts which parts have no number and why.
#include <QApplication>
#include <cstdio>
#include <ctime>

#include "interfaces/THelpMessageData.h"
#include "partslist/TPartsListWorld.h"

namespace {

class TPartsLists : public TPartsListWorld {
public:
    TPartsLists() : TPartsListWorld(TTestWorld::TCatalogue::Whole) {}
    void TestBody() override {
        const auto systems = gDatabase->CreateQuery();
        systems->Query(
            "SELECT NUMMER_ALLOCELK, DRV_TYP_MECHDATA, MIN_HUB_MECHDATA, MAX_HUB_MECHDATA FROM ZylElkMaster INNER JOIN "
            "ZD_MECHDATA ON ZYL_NR_MECHDATA = ZYL_NR_ALLOCELK AND MOUNT_NR_MECHDATA = MOUNT_NR_ALLOCELK");
        QMap<QString, int> kinds;
        ASSERT_GT(systems->RecordCount(), 30000);
        double total = 0, slowest = 0;  // s
        for (; !systems->GetEof(); systems->Next()) {
            const auto number = [&](const char* aField) { return systems->Field_Get(aField).GetAsInteger(); };
            const bool isProtected = TDrv_Typ(QString::number(number("DRV_TYP_MECHDATA"))).GuideDesign() == 3;
            gProductFilter_Res->GuideDesign = isProtected ? 136 : 226;
            gMotionTask_Input->UsableLength.Value =
                std::clamp(300, number("MIN_HUB_MECHDATA"), number("MAX_HUB_MECHDATA")) / 1000.0;
            SelectSystem(QString("NUMMER_ALLOCELK = %1").arg(number("NUMMER_ALLOCELK")));
            const auto start = std::clock();  // processor time: others may be busy too
            BuildAgain();
            const double needed = double(std::clock() - start) / CLOCKS_PER_SEC;
            total += needed;
            slowest = std::max(slowest, needed);
            ++kinds[Kind()];
        }
        const int count = systems->RecordCount();
        std::printf("%d parts lists, %.0f a second, slowest %.1f ms\n", count, count / total, slowest * 1000);
        for (auto kind = kinds.begin(); kind != kinds.end(); ++kind)
            std::printf("%7d %s\n", kind.value(), qPrintable(kind.key()));
        QStringList errors = World.TakeErrors();
        errors.removeDuplicates();
        std::printf("%s\n", qPrintable(errors.join('\n')));
    }

private:
    static QString Kind() {
        if (PartslistMgr().InvalidOrderCode())
            return "can't be ordered: " + gHelpMessageData.MessageText.section('\n', 1, 1);
        QStringList parts;
        for (const auto& item : gPartsList->List()) {
            if (!item->PartNo.isEmpty()) continue;
            const bool isOpen = !item->OrderCodeOptions.isEmpty();
            parts += QString(isOpen ? "%1 has options" : "%1").arg(item->Designation);
        }
        return parts.isEmpty() ? "complete" : "without number: " + parts.join(", ");
    }
};

}  // namespace

int main(int aCount, char** aArguments) {
    qputenv("QT_QPA_PLATFORM", "offscreen");
    const QApplication application(aCount, aArguments);
    TPartsLists().TestBody();
}
