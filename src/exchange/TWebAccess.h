#pragma once

#include <functional>

#include "exchange/TWebThread.h"

// All web work of the program: starts the jobs, brings what they found into the program, opens pages in the browser.
// Without the settings of WebAddresses.h nothing is contacted. GUI thread.
class TWebAccess {
public:
    ~TWebAccess() { TerminateThreads(); }
    void AddActions();  // for the messages of web pages; only for those that have an address

    void CheckConnection();  // then msgWebCheckDone
    void SetKyrelStatistics();
    void OpenDocumentation(const TPARTSLISTITEM* aItem);
    // The maker's picture of a part; a null one: there is none. Nothing: one is being fetched, then aWhenFetched tells to
    // ask again for the part that is wanted by then. Only the last aWhenFetched is called.
    std::optional<QImage> GetAccessoryImage(const TPARTSLISTITEM& aItem, std::function<void()> aWhenFetched);
    void AddToBasket();
    void EndJobsOfPage();  // their answers would come over another one
    void RetryPicture() {  // the part was chosen anew: a picture that couldn't be fetched may come now
        if (fPicture.isNull()) fPictureOf.clear();
    }
    void TerminateThreads();

    // Build a page in HTML line by line. Values are escaped, lines are HTML already. aIndent: blanks more before this line
    // and those that follow, or fewer after it.
    void AddPageLine(const QString& aText, int aIndent = 0);
    void AddPageCell(const QString& aText);
    void AddPageHiddenInput(const QString& aName, int aIndex, const QString& aValue);
    void AddPageLineIndent(const QString& aText) { AddPageLine(aText, 2); }
    void AddPageLineOutdent(const QString& aText) { AddPageLine(aText, -2); }
    const QStringList& Page() const { return fPage; }

private:
    void Start(TWebThread::TJob aJob, const TPARTSLISTITEM* aItem, std::function<void(const TWebThread&)> aDone);

    std::vector<std::shared_ptr<TWebThread>> fThreads;  // that run
    std::function<void()> fWhenPictureFetched;          // null: none is being fetched
    QString fPictureOf;                                 // part number of the last one
    QImage fPicture;
    QStringList fPage;
    int fOffset = 0;  // blanks before its next line
};
inline std::unique_ptr<TWebAccess> gWebAccess;
