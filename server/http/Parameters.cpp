#include "http/Parameters.h"

#include "runtime/data/Text.h"

#include <charconv>

namespace server {
namespace {

std::optional<unsigned> hex(std::string_view text, std::size_t begin, std::size_t length)
{
    if (begin + length > text.size()) return {};
    unsigned value = 0;
    const char* const end = text.data() + begin + length;
    const auto read = std::from_chars(text.data() + begin, end, value, 16);
    return read.ec == std::errc{} && read.ptr == end ? std::optional(value) : std::nullopt;
}

// One or more bytes written as %XX: UTF-8 when they are that, else Latin-1.
std::u16string bytesToUnits(const std::string& bytes)
{
    const std::u16string units = rt::utf8ToUtf16(bytes);
    if (rt::utf16ToUtf8(units) == bytes) return units;
    std::u16string latin;
    for (const char byte : bytes) latin += static_cast<unsigned char>(byte);
    return latin;
}

} // namespace

std::string decodeValue(std::string_view text, bool isForm)
{
    std::u16string result;
    std::string plain, escaped; // runs not yet turned into units
    const auto flush = [&] {
        result += rt::utf8ToUtf16(plain) + bytesToUnits(escaped);
        plain.clear(), escaped.clear();
    };
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '%') {
            if (const auto unit = i + 1 < text.size() && text[i + 1] == 'u' ? hex(text, i + 2, 4) : std::nullopt) {
                flush();
                result += static_cast<char16_t>(*unit);
                i += 5;
                continue;
            }
            if (const auto byte = hex(text, i + 1, 2)) {
                if (!plain.empty()) flush();
                escaped += static_cast<char>(*byte);
                i += 2;
                continue;
            }
        }
        if (!escaped.empty()) flush();
        plain += isForm && text[i] == '+' ? ' ' : text[i];
    }
    flush();
    return rt::utf16ToUtf8(result);
}

Parameters Parameters::parse(std::string_view text, bool isForm)
{
    Parameters parameters;
    while (!text.empty()) {
        const std::string_view pair = text.substr(0, text.find('&'));
        text.remove_prefix(std::min(text.size(), pair.size() + 1));
        if (pair.empty()) continue;
        const auto equals = pair.find('=');
        parameters.add(decodeValue(pair.substr(0, equals), isForm),
                       equals == std::string_view::npos ? "" : decodeValue(pair.substr(equals + 1), isForm));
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
    return read.ec == std::errc{} && read.ptr == value->data() + value->size() ? std::optional(number) : std::nullopt;
}

} // namespace server
