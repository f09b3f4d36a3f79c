#pragma once

#include <functional>
#include <string_view>

namespace rt {

// One trace line. Goes to standard error unless a sink is set (tests and journeys set one).
void log(std::string_view line);
void setLogSink(std::function<void(std::string_view)> sink);

} // namespace rt
