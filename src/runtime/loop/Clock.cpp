#include "runtime/loop/Clock.h"

#include <chrono>

namespace rt {

namespace {
std::int64_t steadyNs() { return std::chrono::steady_clock::now().time_since_epoch() / std::chrono::nanoseconds(1); }
} // namespace

RealClock::RealClock() : mStartNs(steadyNs()) {}

double RealClock::now() const { return static_cast<double>((steadyNs() - mStartNs) / 1000) / 1000.0; }

double RealClock::utc() const
{
    return static_cast<double>(std::chrono::system_clock::now().time_since_epoch() / std::chrono::milliseconds(1));
}

} // namespace rt
