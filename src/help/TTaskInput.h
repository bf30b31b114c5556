#pragma once

#include <optional>

#include "model/TMotionTask.h"

// An input of the motion task as messages speak of it: with caption, page and value in the unit of the user.
struct TTaskInput {
    QString Name;
    TInputValue TMotionTask::*Member;
    int Quantity;
    double Harmless;  // SI; with this value no drive system fails because of it
    QString Caption, Page;

    TInputValue& Input() const { return gMotionTask_Input.get()->*Member; }
    std::optional<double> ExceededLimit() const;  // SI, of all products together

    double ToView(double aSi) const;
    double ToSi(double aView) const;
    QString Text(double aSi) const;  // with unit
    QString Text() const;            // the present value, and the limit that it exceeds: "500 kg > 240 kg"

    static const QVector<TTaskInput>& All();
    static const TTaskInput* Find(const QString& aName);  // null: none

private:
    bool IsAlwaysInMetres() const;
};
