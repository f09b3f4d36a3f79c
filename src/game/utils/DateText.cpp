/*
 * Turns date text into milliseconds since 1970 UTC and back. Both parsers try strptime formats
 * from the longest to the shortest and take the first that uses up the whole text. parseDate
 * leaves a time without "Z" to the local zone, while parseW3CDate cuts the zone off first and
 * reckons in UTC.
 */
#include "game/utils/DateText.h"

#include <algorithm>
#include <cstdio>
#include <ctime>

namespace game {

std::optional<double> parseDate(std::string text)
{
    std::replace(text.begin(), text.end(), '/', '-');
    std::replace(text.begin(), text.end(), 'T', ' ');
    const bool utc = text.ends_with('Z');
    if (utc) text.pop_back();
    for (const char* format : {"%Y-%m-%d %H:%M:%S", "%Y-%m-%d %H:%M", "%Y-%m-%d"}) {
        std::tm date{};
        // Lets mktime find out whether summer time held on that date; 0 would put summer dates an
        // hour off.
        date.tm_isdst = -1;
        const char* end = strptime(text.c_str(), format, &date);
        if (!end || *end) continue;
        return 1000.0 * static_cast<double>(utc ? timegm(&date) : std::mktime(&date));
    }
    return std::nullopt;
}

std::string dateText(double utc)
{
    const auto seconds = static_cast<std::time_t>(utc / 1000);
    std::tm date{};
    char text[32];
    return {text, std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%SZ", gmtime_r(&seconds, &date))};
}

namespace {

// Minutes east of UTC.
std::optional<int> parseZone(const std::string& zone)
{
    int hours = 0, minutes = 0, length = 0;
    if (zone == "Z") return 0;
    // The length of 6 demands two digits each: "-05:00" gives -300, "+1:00" is refused.
    if (std::sscanf(zone.c_str(), "%*1[+-]%2d:%2d%n", &hours, &minutes, &length) != 2 || length != 6) return {};
    return (zone[0] == '-' ? -1 : 1) * (hours * 60 + minutes);
}

} // namespace

std::optional<double> parseW3CDate(const std::string& text)
{
    // Searched from the "T" on, as the dashes of the date would pass for a sign. A time without a
    // zone ends as an empty zone text, which parseZone refuses.
    const std::size_t zoneAt =
        text.find('T') == std::string::npos ? text.size() : text.find_first_of("Z+-", text.find('T'));
    const auto zone = zoneAt == text.size() ? 0 : parseZone(zoneAt == std::string::npos ? "" : text.substr(zoneAt));
    if (!zone) return {};
    std::string date = text.substr(0, zoneAt);
    double fraction = 0;
    if (const std::size_t point = date.find('.'); point != std::string::npos) {
        if (date.find_first_not_of("0123456789", point + 1) != std::string::npos) return {};
        fraction = std::strtod(date.c_str() + point, nullptr);
        date.resize(point);
    }
    for (const char* format : {"%Y-%m-%dT%H:%M:%S", "%Y-%m-%dT%H:%M", "%Y-%m-%d", "%Y-%m", "%Y"}) {
        std::tm parts{};
        // strptime leaves unnamed fields alone, and day 0 would turn "2024-03" into the last of
        // February.
        parts.tm_mday = 1;
        const char* end = strptime(date.c_str(), format, &parts);
        // 18:30:05.25+01:00 becomes 18:30:05 + 0.25 s - 3600 s, so 17:30:05.25 UTC.
        if (end && !*end) return 1000 * (static_cast<double>(timegm(&parts)) + fraction - 60 * *zone);
    }
    return {};
}

} // namespace game
