#pragma once

#include <QString>

// Looks for single inputs that bring drive systems back when they alone are changed, by trying them. The text names each
// with the value up to which it helps, in numbered lines ("# "). Without one it names the limits that are exceeded.
QString FindAdvice();
