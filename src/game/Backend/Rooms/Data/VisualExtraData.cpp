/*
 * Converts a placement to the text "x:y:dir" and back, tolerating incomplete text.
 */
#include "game/Backend/Rooms/Data/VisualExtraData.h"

#include "runtime/data/Text.h"

#include <charconv>

namespace game {
namespace {

// Stops at the first character that isn't part of the number: "12a" gives 12, and text without
// leading digits leaves 0.
int leadingInteger(std::string_view text)
{
    int number = 0;
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

} // namespace

VisualExtraData VisualExtraData::create(double x, double y, std::string dir)
{
    // The cast cuts towards zero: 3.9 becomes 3.
    return {static_cast<int>(x), static_cast<int>(y), std::move(dir)};
}

VisualExtraData VisualExtraData::createFromString(std::string_view text)
{
    std::vector<std::string> parts = rt::split(text, ":");
    // Ensures that three parts exist: "5:7" gives 5, 7 and an empty direction, and parts beyond
    // the third are dropped.
    parts.resize(3);
    return {leadingInteger(parts[0]), leadingInteger(parts[1]), std::move(parts[2])};
}

std::string VisualExtraData::toString() const { return std::to_string(x) + ":" + std::to_string(y) + ":" + dir; }

} // namespace game
