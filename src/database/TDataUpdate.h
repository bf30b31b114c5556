#pragma once

#include <QString>
#include <functional>
#include <optional>

// above 0: a new run of so many steps begins; 0: one step done
using TProgressBarUpdate_Proc = std::function<void(int)>;
using TGifAnimation_Proc = std::function<void()>;  // between the steps: lets the program repaint

// Installation and update of the local copy of the product data, on gDatabase. The old copy stays whole until the new
// one is complete, whenever the program may be killed. Every operation answers true or false and logs why.
class TDataUpdate {
public:
    static inline TProgressBarUpdate_Proc OnProgress;
    static inline TGifAnimation_Proc OnBusy;
    static inline QString LastError;  // why an operation answered false, with the file's name

    // Copies zd.add, with aComplete every file of the folder, and checks the copy before it gets its name.
    static bool InitializeLocalDatabase(const QString& aSourcePath, const QString& aTargetPath, bool aComplete);
    // Waits for another program that installs, and is content with its work. Writes InstallationCompleted(true) last of
    // all and connects to the new copy.
    static bool InstallLocalUserDataBase();
    static std::optional<bool> IsUpToDate();     // the local copy is that of this installation; empty: one is missing
    static void TakeBackOldTables();             // of the tables, when a program was ended between its two steps
    static bool CreateIndices();                 // of the copy in the tables path: missing ones, then all anew
    static bool IndicesValid(bool aIsUpToDate);  // all exist and the file is sound, as it is when it is up to date

    static bool IsDamaged(const QString& aFile);        // any database file; false for a missing one
    static void PutAsideDamaged(const QString& aFile);  // closed: it starts anew

    // config.json, before its first use: a new version takes over the texts of the newest former one. A file with a typing
    // mistake is put aside, as the program writes into it; then the line of the mistake, else 0.
    static int PrepareConfig();

    static bool IsInUse();                       // another program works on the local copy
    static bool DeleteLocalUserVersionFolder();  // all but the user's settings; false while another program runs
    static void DeleteTempInstallFolder();
    static void DeleteOldTempInstallFolders();  // older than a day and not in use
};
