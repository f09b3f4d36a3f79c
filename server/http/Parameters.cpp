/*
 * Splits a query or form text into decoded names and values, and looks them up by name. Lookups go
 * through find, which returns the first match, so values that append puts at the end don't hide
 * earlier ones.
 */
#include "http/Parameters.h"

#include "runtime/data/Text.h"

#include <charconv>
#include <stdexcept>

namespace server {
namespace {

constexpr std::size_t MOST_PARAMETERS = 100;

std::string decode(std::string_view text, bool isForm)
{
    // Plus signs go first: afterwards, a plus decoded from %2B would become a space too.
    return isForm ? rt::percentDecode(rt::replaceAll(std::string(text), "+", " ")) : rt::unescape(text);
}

} // namespace

Parameters Parameters::parse(std::string_view text, bool isForm)
{
    Parameters parameters;
    while (!text.empty()) {
        const std::string_view pair = text.substr(0, text.find('&'));
        // The last pair has no "&" after it, so the extra 1 would go past the end.
        text.remove_prefix(std::min(text.size(), pair.size() + 1));
        if (pair.empty()) continue;
        if (parameters.mValues.size() == MOST_PARAMETERS) throw std::invalid_argument("too many parameters");
        // Split before decoding, at the first "=": "a=b=c" gives a with "b=c".
        const auto equals = pair.find('=');
        parameters.add(decode(pair.substr(0, equals), isForm),
                       equals == std::string_view::npos ? "" : decode(pair.substr(equals + 1), isForm));
    }
    return parameters;
}

void Parameters::append(const Parameters& more) { mValues.insert(mValues.end(), more.begin(), more.end()); }

const std::string* Parameters::find(std::string_view name) const
{
    for (const auto& [key, value] : mValues)
        if (key == name) return &value;
    return nullptr;
}

std::string Parameters::text(std::string_view name, std::string_view fallback) const
{
    const std::string* value = find(name);
    return value ? *value : std::string(fallback);
}

std::optional<long> Parameters::number(std::string_view name) const
{
    const std::string* value = find(name);
    long number = 0;
    if (!value || value->empty()) return {};
    const auto read = std::from_chars(value->data(), value->data() + value->size(), number);
    // The whole text must be a number that fits: "12x" gives nothing, not 12.
    return read.ec == std::errc{} && read.ptr == value->data() + value->size() ? std::optional(number) : std::nullopt;
}

} // namespace server
