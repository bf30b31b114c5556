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
    // The picture is empty when there is none. False: another one is being fetched.
    bool GetAccessoryImage(const TPARTSLISTITEM& aItem, std::function<void(const QImage&)> aShow);
    void AddToBasket();
    void TerminateThreads();

private:
    void Start(TWebThread::TJob aJob, const TPARTSLISTITEM* aItem, std::function<void(const TWebThread&)> aDone);

    std::vector<std::shared_ptr<TWebThread>> fThreads;  // that run
    bool fIsFetchingPicture = false;
};
inline std::unique_ptr<TWebAccess> gWebAccess;
