#pragma once

#include <sys/resource.h>
#include <csignal>

// As on a full disk: no file can grow beyond a size.
class TSizeLimit {
public:
    explicit TSizeLimit(rlim_t aBytes) : fHandler(std::signal(SIGXFSZ, SIG_IGN)) {
        getrlimit(RLIMIT_FSIZE, &fFormer);
        const rlimit limit{aBytes, fFormer.rlim_max};
        setrlimit(RLIMIT_FSIZE, &limit);
    }
    ~TSizeLimit() {
        setrlimit(RLIMIT_FSIZE, &fFormer);
        std::signal(SIGXFSZ, fHandler);
    }

private:
    void (*fHandler)(int);
    rlimit fFormer;
};
