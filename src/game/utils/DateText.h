#pragma once

#include <optional>
#include <string>

namespace game {

// Milliseconds UTC of a date as content files write it: "2024-03-01", with "T" or a blank
// and a time behind it, and "Z" for UTC (else local time). "/" may stand for "-".
std::optional<double> parseDate(std::string text);
std::string dateText(double utc); // in a form that parseDate reads back, to the second

constexpr double addDays(double utc, double days) { return utc + days * 86'400'000; }

// The same of a date that the server writes, from "2024" to "2024-03-01T18:30:05.25+01:00"; a time
// has its zone behind it ("Z": UTC), and a date alone is UTC.
std::optional<double> parseW3CDate(const std::string& text);

} // namespace game
