#pragma once

// A progress bar for those who only report how far they are.
struct IVantoProgressbar {
    virtual ~IVantoProgressbar() = default;
    virtual int Position() const = 0;
    virtual void SetMaxPos(int aValue) = 0;
    virtual void SetMinPos(int aValue) = 0;
    virtual void SetPosition(int aValue) = 0;
};
