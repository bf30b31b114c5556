#pragma once

#include <QByteArray>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "TProducts.h"

// A row of the exchange table on its way: first with the input document, then with the result document.
struct TSystemRow {
    qint64 Id = 0;
    QByteArray Document;
    int Code = 0;  // of the result
};

// Threads that simulate systems. What has not begun when the object goes is dropped.
class TWorkers {
public:
    explicit TWorkers(const std::string& aProductFile);

    void Add(TSystemRow aInput);
    std::vector<TSystemRow> TakeResults();  // waits for at least one; call it only while something is under way

private:
    void Work(std::stop_token aStop, TProducts& aProducts);

    std::mutex fMutex;
    std::condition_variable_any fHasInput;
    std::condition_variable fHasResult;
    std::deque<TSystemRow> fInputs;
    std::vector<TSystemRow> fResults;
    std::deque<TProducts> fProducts;  // one for each thread
    std::vector<std::jthread> fThreads;
};
