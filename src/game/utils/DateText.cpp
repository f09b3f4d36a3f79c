#include "game/utils/DateText.h"

#include <algorithm>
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
        date.tm_isdst = -1;
        const char* end = strptime(text.c_str(), format, &date);
        if (!end || *end) continue;
        return 1000.0 * static_cast<double>(utc ? timegm(&date) : std::mktime(&date));
    }
    return std::nullopt;
}

} // namespace game
