#pragma once

#include <optional>
#include <string>

namespace game {

// Milliseconds UTC of a date as content files write it: "2024-03-01", with "T" or a blank
// and a time behind it, and "Z" for UTC (else local time). "/" may stand for "-".
std::optional<double> parseDate(std::string text);

} // namespace game
