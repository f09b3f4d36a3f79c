/*
 * Reads values by key and converts them loosely, in the manner of ECMAScript. toNumber is the
 * base: toInt wraps its result, and toBoolean uses it for what is neither text, list nor object.
 */
#include "game/utils/BaseJsonContainer.h"

#include "runtime/data/Text.h"

#include <cmath>
#include <cstdint>
#include <limits>

namespace game {
namespace {

// How a list spells itself: its values joined by commas, nothing for null.
std::string joined(const rt::Json& list)
{
    std::string text;
    for (std::size_t i = 0; i < list.size(); ++i) {
        const rt::Json& item = list.at(i);
        // The comma comes even beside a null, so [1,null,2] spells "1,,2".
        if (i > 0) text += ',';
        if (item.isText())
            text += item.asText();
        else if (item.isNumber())
            text += rt::numberToText(item.asNumber());
        else if (item.isBool())
            text += item.asBool() ? "true" : "false";
        else if (item.isArray())
            text += joined(item);
        else if (item.isObject())
            text += "[object Object]";
    }
    return text;
}

} // namespace

double BaseJsonContainer::toNumber(const rt::Json& value)
{
    switch (value.type()) {
    case rt::Json::Type::null: return 0;
    case rt::Json::Type::boolean: return value.asBool() ? 1 : 0;
    case rt::Json::Type::number: return value.asNumber();
    case rt::Json::Type::text: return rt::textToNumber(value.asText());
    // A list converts as the text it spells, so [7] is read like "7".
    case rt::Json::Type::array: return rt::textToNumber(joined(value));
    case rt::Json::Type::object: break;
    }
    // Objects have no number: toInt makes 0 of this, while toBoolean answers true before getting
    // here.
    return std::numeric_limits<double>::quiet_NaN();
}

// Cut toward zero and wrapped to 32 bits.
int BaseJsonContainer::toInt(const rt::Json& value)
{
    const double number = toNumber(value);
    if (!std::isfinite(number)) return 0;
    const double wrapped = std::fmod(std::trunc(number), 4294967296.0);
    // Goes through a signed 64-bit value because converting a negative double straight to unsigned
    // is undefined. 4294967295 ends up as -1, and -1.5 also as -1.
    return static_cast<int>(static_cast<std::uint32_t>(static_cast<std::int64_t>(wrapped)));
}

bool BaseJsonContainer::toBoolean(const rt::Json& value)
{
    // Only emptiness counts, so the texts "0" and "false" are true.
    if (value.isText()) return !value.asText().empty();
    if (value.isArray() || value.isObject()) return true;
    const double number = toNumber(value);
    return number != 0 && !std::isnan(number);
}

double BaseJsonContainer::getDataNumber(std::string_view key) const { return toNumber(mData[key]); }
int BaseJsonContainer::getDataInt(std::string_view key) const { return toInt(mData[key]); }
bool BaseJsonContainer::getDataBoolean(std::string_view key) const { return toBoolean(mData[key]); }

const rt::Json& BaseJsonContainer::getDataArray(std::string_view key) const
{
    // Static, because a reference to it is returned whenever the value isn't a list.
    static const rt::Json none;
    const rt::Json& value = mData[key];
    return value.isArray() ? value : none;
}

} // namespace game
