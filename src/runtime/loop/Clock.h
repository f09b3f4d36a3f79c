#pragma once

#include <cstdint>

namespace rt {

// The one source of time. Everything that waits or dates reads it.
class Clock {
public:
    virtual ~Clock() = default;
    virtual double now() const = 0; // milliseconds since the application started
    virtual double utc() const = 0; // milliseconds since 1970, UTC
};

class RealClock : public Clock {
public:
    RealClock();
    double now() const override;
    double utc() const override;

private:
    std::int64_t mStartNs;
};

// Moves only when told to.
class SteppedClock : public Clock {
public:
    explicit SteppedClock(double utcAtStart = 1'700'000'000'000.0) : mUtcAtStart(utcAtStart) {}
    double now() const override { return mNow; }
    double utc() const override { return mUtcAtStart + mNow; }
    void advance(double ms) { mNow += ms; }
    void setUtc(double utc) { mUtcAtStart = utc - mNow; }

private:
    double mNow = 0;
    double mUtcAtStart;
};

} // namespace rt
