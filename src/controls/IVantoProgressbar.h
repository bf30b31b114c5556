#pragma once

// Through this, code that knows no widget shows its progress.
struct IVantoProgressbar {
    virtual ~IVantoProgressbar() = default;
    virtual int MaxPos() const = 0;
    virtual int MinPos() const = 0;
    virtual int Position() const = 0;
    virtual void SetMaxPos(int aValue) = 0;
    virtual void SetMinPos(int aValue) = 0;
    virtual void SetPosition(int aValue) = 0;
};
