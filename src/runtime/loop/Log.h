#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace rt {

// One trace line, its control characters escaped. Goes to standard error unless a sink is set (tests
// and journeys set one).
void log(std::string_view text);
void setLogSink(std::function<void(std::string_view)> sink);

// As \u001b: in a log, nobody begins a line of his own or steers the terminal.
std::string escapeControls(std::string_view utf8);

} // namespace rt
