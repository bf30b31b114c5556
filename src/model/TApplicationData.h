#pragma once

struct TApplicationData {
    static inline int ApplicationTypeSelection =
        0;                   // chosen on the start page: 1 linear, 2 rotary, 3 expert, else none
    static int TimeStamp();  // number of this run of the program
};
