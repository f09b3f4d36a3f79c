#include "runtime/loop/Log.h"

#include <cstdio>
#include <mutex>

namespace rt {
namespace {

std::mutex mutex;
std::function<void(std::string_view)>& sink()
{
    static std::function<void(std::string_view)> current;
    return current;
}

} // namespace

void log(std::string_view line)
{
    std::lock_guard lock(mutex);
    if (sink())
        sink()(line);
    else
        std::fprintf(stderr, "%.*s\n", static_cast<int>(line.size()), line.data());
}

void setLogSink(std::function<void(std::string_view)> newSink)
{
    std::lock_guard lock(mutex);
    sink() = std::move(newSink);
}

} // namespace rt
