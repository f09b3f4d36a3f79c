#include "runtime/loop/Clock.h"

#include <chrono>
#include <ctime>

namespace rt {

namespace {

// Since the computer was started. Unlike the steady clock it goes on while the computer sleeps.
std::int64_t uptimeNs()
{
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return time.tv_sec * 1'000'000'000LL + time.tv_nsec;
}

} // namespace

RealClock::RealClock() : mStartNs(uptimeNs()) {}

double RealClock::now() const { return static_cast<double>((uptimeNs() - mStartNs) / 1000) / 1000.0; }

double RealClock::utc() const
{
    return static_cast<double>(std::chrono::system_clock::now().time_since_epoch() / std::chrono::milliseconds(1));
}

} // namespace rt
