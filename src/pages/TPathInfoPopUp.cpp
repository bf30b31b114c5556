#include "core/Exceptions.h"
#include "core/Files.h"
#include "core/ILogging.h"
#include "core/Platform.h"
#include "core/Texts.h"
#include "database/RunLock.h"
#include "interfaces/IDialogs.h"
#include "interfaces/IVelmora.h"
#include "views/PopUpForms.h"
#include "views/TPopUp.h"
#include "views/TranslateFrames.h"

using namespace Qt::Literals::StringLiterals;

// The data folders that other versions of the program have left. Only direct children of the program's own folder can
// be deleted, never that of the running version.
class TPathInfoPopUp : public TPopUp {
public:
    TPathInfoPopUp() : TPopUp(u"Tform_PathInfo"_s) {}
    void SetEvents() override {
        Frame().lbLocalPathLink.OnClick = [] { ShellExecuteOpen(gVelmora->LocalUserPath()); };
        Frame().btDelete.OnClick = [this] { Delete(); };
        Frame().ListBox1.OnClick = [this] { Update(); };
    }
    void Translate() override {
        Frame().lbLocalPathLink.SetCaption(gVelmora->LocalUserPath());
        Frame().lbSelect.SetCaption(TranslateCapitalized(Frame().lbSelect.key + u" V"_s) + gVelmora->FileVersion());
    }
    void Fill() override {
        QStringList names;
        for (const QString& folder : GetSubFolders(gVelmora->LocalUserPath(), u"*"_s, false))
            names += ExtractLastPathPart(folder);
        for (const QString& kept : {ExtractLastPathPart(VersionPath()), u"Temp_InstallFolder"_s})
            names.removeIf([&](const QString& a) { return a.compare(kept, Qt::CaseInsensitive) == 0; });
        Frame().ListBox1.SetItems(names);
        Update();
    }
    void Update() override { Frame().btDelete.setEnabled(!Frame().ListBox1.selectedItems().isEmpty()); }

private:
    Tform_PathInfo& Frame() const { return Form<Tform_PathInfo>(); }
    static bool IsInUse(const QString& aFolder) {
        return std::ranges::any_of(GetFolderFiles(aFolder, u"Run*.lock"_s, false), IsLockedByOther);
    }
    void Delete() {
        QStringList chosen, left;
        for (const auto* item : Frame().ListBox1.selectedItems()) chosen += item->text();
        if (!gDialogs->Confirm(u"~localPath: ~Delete ?"_s + LineBreak + LineBreak + chosen.join(LineBreak))) return;
        for (const QString& name : chosen) {
            const QString folder = gVelmora->LocalUserPath() + name;
            try {
                if (!IsInUse(folder) && DeleteFolder(folder, gLogging.get())) continue;
                left += name;
            } catch (const TSystem_Exception& failure) { left += name + u": "_s + failure.Message(); }
        }
        Fill();
        if (!left.isEmpty()) gDialogs->ShowWarning(u"~Delete ~not ~possible:"_s + LineBreak + left.join(LineBreak));
    }
};
POPUP(TPathInfoPopUp)
