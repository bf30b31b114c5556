#pragma once

class TMotionTask;
struct TInputValue;

// Whether the selected system would be offered, too, if this input had another value: the steps that follow it change,
// and the simulation tells what becomes of their times. GUI thread, some milliseconds.
bool IsOfferedWith(TInputValue TMotionTask::*aInput, double aValue);
