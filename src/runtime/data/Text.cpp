/*
 * Turns bytes, text and numbers into one another: Base64, MD5 digests, two kinds of '%' escapes,
 * number spelling, and small string tools. escape and unescape work on UTF-16 units, reached
 * through utf8ToUtf16 and utf16ToUtf8, while percentEncode and percentDecode work on single bytes.
 * Both pairs share the same character test and hexadecimal helpers. Bad input is treated
 * differently: base64Decode throws, the two unescaping functions leave a malformed escape as it
 * stands, and textToNumber gives NaN. The only state kept between calls is a C locale for parsing
 * numbers.
 */
#include "runtime/data/Text.h"

#include <openssl/evp.h>

#include <algorithm>
#include <array>
#include <cctype>
#include <charconv>
#include <cmath>
#include <cstdint>
#include <limits>
#include <locale.h>
#include <stdexcept>

namespace rt {
namespace {

constexpr std::string_view BASE64 = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
constexpr std::string_view BLANKS = " \t\n\r\f\v";
constexpr std::string_view UPPER_HEX = "0123456789ABCDEF";

// The range test has to come first: isalnum is defined only for values of an unsigned char, and
// the cast to char would turn a unit such as 0x141 into 'A'. NUL is never plain, even if the list
// contains it.
bool isPlain(unsigned unit, std::string_view furtherCharacters)
{
    return unit < 0x80 && (std::isalnum(static_cast<int>(unit)) ||
                           (unit != 0 && furtherCharacters.find(static_cast<char>(unit)) != std::string_view::npos));
}

void appendHex(std::string& out, unsigned value, int digits)
{
    for (int shift = 4 * (digits - 1); shift >= 0; shift -= 4) out += UPPER_HEX[(value >> shift) & 15];
}

// The value of `digits` hexadecimal digits at `from`, or -1.
template <class View>
int hexAt(const View& text, std::size_t from, std::size_t digits)
{
    // This is how an escape cut off by the end of the text is noticed.
    if (from + digits > text.size()) return -1;
    int value = 0;
    for (std::size_t i = from; i < from + digits; ++i) {
        // A negative char becomes a huge unsigned value here, so it fails the range test and
        // doesn't reach isxdigit.
        const auto unit = static_cast<unsigned>(text[i]);
        if (unit >= 0x80 || !std::isxdigit(static_cast<int>(unit))) return -1;
        // Setting bit 0x20 makes a capital small, so 'F' and 'f' both give 15.
        value = value * 16 + static_cast<int>(unit <= '9' ? unit - '0' : (unit | 0x20) - 'a' + 10);
    }
    return value;
}

} // namespace

std::string base64Encode(BytesView bytes)
{
    std::string out;
    out.reserve((bytes.size() + 2) / 3 * 4);
    for (std::size_t i = 0; i < bytes.size(); i += 3) {
        const std::size_t count = std::min<std::size_t>(3, bytes.size() - i);
        unsigned group = 0;
        // Missing bytes count as zero, so that a group has 24 bits. A last group of `count` bytes
        // gives count + 1 characters and is filled up with '='. The single byte 0x4D makes the
        // group 0x4D0000, whose first indexes are 19 and 16: "TQ==".
        for (std::size_t k = 0; k < 3; ++k) group = group << 8 | (k < count ? bytes[i + k] : 0u);
        for (std::size_t k = 0; k < 4; ++k) out += k <= count ? BASE64[(group >> (18 - 6 * k)) & 63] : '=';
    }
    return out;
}

Bytes base64Decode(std::string_view text)
{
    Bytes out;
    out.reserve(text.size() / 4 * 3);
    unsigned group = 0;
    std::size_t count = 0, padding = 0;
    for (const char c : text) {
        if (BLANKS.find(c) != std::string_view::npos) continue;
        const std::size_t value = c == '=' ? 0 : BASE64.find(c);
        // After the first '=' nothing but '=' and blanks may follow.
        if (value == std::string_view::npos || (padding && c != '=')) throw std::runtime_error("not Base64");
        padding += c == '=';
        // The group isn't reset after four characters: older bits move above bit 23, and the cast
        // to a byte drops them.
        group = group << 6 | static_cast<unsigned>(value);
        if (++count % 4) continue;
        if (padding > 2) throw std::runtime_error("not Base64");
        // Every '=' takes one byte away: "TQ==" has two, so only 0x4D is written.
        for (std::size_t k = 0; k < 3 - padding; ++k) out.push_back(static_cast<std::uint8_t>(group >> (16 - 8 * k)));
    }
    if (count % 4) throw std::runtime_error("not Base64: its end is missing");
    return out;
}

std::string md5Hex(BytesView bytes)
{
    std::array<unsigned char, EVP_MAX_MD_SIZE> digest{};
    unsigned size = 0;
    if (!EVP_Digest(bytes.data(), bytes.size(), digest.data(), &size, EVP_md5(), nullptr))
        throw std::runtime_error("MD5 isn't available");
    std::string out;
    for (unsigned i = 0; i < size; ++i) appendHex(out, digest[i], 2);
    // appendHex writes capitals, so the finished digest is converted as a whole.
    return lowerCase(out);
}

std::string escape(std::string_view utf8)
{
    std::string out;
    for (const char16_t unit : utf8ToUtf16(utf8)) {
        if (isPlain(unit, "@*_+-./")) {
            out += static_cast<char>(unit);
        } else {
            // U+00E9 becomes %E9 and U+20AC becomes %u20AC. A character above U+FFFF arrives as
            // two surrogates and gives two %u escapes.
            out += unit < 256 ? "%" : "%u";
            appendHex(out, unit, unit < 256 ? 2 : 4);
        }
    }
    return out;
}

std::string unescape(std::string_view text)
{
    const std::u16string units = utf8ToUtf16(text);
    std::u16string out;
    for (std::size_t i = 0; i < units.size(); ++i) {
        // 'u' is no hexadecimal digit, so "%u" can only begin the long form. If its four digits
        // aren't there, the '%' is copied alone and the loop goes on with the 'u'.
        const bool isLong = i + 1 < units.size() && units[i + 1] == 'u';
        const int value = units[i] == '%' ? hexAt(units, i + (isLong ? 2 : 1), isLong ? 4 : 2) : -1;
        out += value < 0 ? units[i] : static_cast<char16_t>(value);
        if (value >= 0) i += isLong ? 5 : 2;
    }
    // Converting only now lets two escaped surrogates, such as %uD83D%uDE00, join into one
    // character.
    return utf16ToUtf8(out);
}

std::string percentEncode(std::string_view utf8, std::string_view keep)
{
    std::string out;
    for (const char c : utf8) {
        const auto byte = static_cast<unsigned char>(c);
        // isPlain refuses bytes from 0x80 up, so `keep` matters for ASCII only, and U+00E4 gives
        // %C3%A4 whatever it lists.
        if (isPlain(byte, "-._~") || isPlain(byte, keep)) {
            out += c;
        } else {
            out += '%';
            appendHex(out, byte, 2);
        }
    }
    return out;
}

std::string percentDecode(std::string_view text)
{
    std::string out;
    for (std::size_t i = 0; i < text.size(); ++i) {
        // A '%' without two hexadecimal digits stays, and '+' doesn't become a space. The decoded
        // bytes need not be valid UTF-8.
        const int value = text[i] == '%' ? hexAt(text, i + 1, 2) : -1;
        out += value < 0 ? text[i] : static_cast<char>(value);
        if (value >= 0) i += 2;
    }
    return out;
}

std::string numberToText(double value)
{
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value < 0 ? "-Infinity" : "Infinity";
    if (value == 0) return "0";
    char buffer[32];
    // Whole numbers of this size fit a 64-bit integer exactly, so there is no exponent to take
    // apart.
    if (std::abs(value) < 1e15 && value == std::trunc(value))
        return {buffer, std::to_chars(buffer, std::end(buffer), static_cast<std::int64_t>(value)).ptr};

    // The shortest digits, then the decimal point put where it belongs.
    const char* end = std::to_chars(buffer, std::end(buffer), std::abs(value), std::chars_format::scientific).ptr;
    const std::string_view text(buffer, static_cast<std::size_t>(end - buffer));
    const std::size_t exponentAt = text.find('e');
    int exponent = 0;
    // from_chars reads a '-' but not a '+', so a plus is skipped.
    std::from_chars(text.data() + exponentAt + (text[exponentAt + 1] == '+' ? 2 : 1), end, exponent);
    std::string digits(1, text[0]);
    // A single digit has no point behind it: in "1e+21" the 'e' is at 1.
    if (exponentAt > 2) digits += text.substr(2, exponentAt - 2);
    const int count = static_cast<int>(digits.size());
    const int before = exponent + 1; // digits before the point

    std::string out = value < 0 ? "-" : "";
    // 1e21 has before = 22 and 1e-7 has before = -6, so both keep an exponent; 1e20 and 1e-6 are
    // written out.
    if (before > 21 || before <= -6) {
        out += digits[0];
        if (count > 1) out += "." + digits.substr(1);
        return out + (exponent < 0 ? "e-" : "e+") + std::to_string(std::abs(exponent));
    }
    // 0.00123 has the digits 123 and before = -2, hence two zeros after the point.
    if (before <= 0) return out + "0." + std::string(static_cast<std::size_t>(-before), '0') + digits;
    if (before >= count) return out + digits + std::string(static_cast<std::size_t>(before - count), '0');
    return out + digits.substr(0, static_cast<std::size_t>(before)) + "." +
           digits.substr(static_cast<std::size_t>(before));
}

double textToNumber(std::string_view text)
{
    constexpr double NONE = std::numeric_limits<double>::quiet_NaN();
    std::string number = trim(text);
    if (number.empty()) return 0;
    const bool negative = number[0] == '-';
    // Taken off here so that a sign works for every spelling below: "-0x10" is -16.
    if (negative || number[0] == '+') number.erase(0, 1);
    double value = NONE;
    if (number == "Infinity") {
        value = std::numeric_limits<double>::infinity();
    } else if (number.starts_with("0x") || number.starts_with("0X")) {
        if (number.size() == 2) return NONE;
        value = 0;
        // Added up as a double, so a long row of digits loses precision instead of overflowing.
        for (std::size_t i = 2; i < number.size(); ++i) {
            const int digit = hexAt(number, i, 1);
            if (digit < 0) return NONE;
            value = value * 16 + digit;
        }
    } else if (number.find_first_not_of("0123456789.eE+-") == std::string::npos) {
        // Not the global locale's: its decimal sign may be a comma.
        static const locale_t plain = newlocale(LC_ALL_MASK, "C", nullptr);
        char* end = nullptr;
        value = strtod_l(number.c_str(), &end, plain);
        // strtod would take a second sign, as in "+-5", and a lone sign leaves an empty string
        // that it reads as 0. Something left at `end`, as in "5e" or "1.2.3", means that the text
        // as a whole is no number.
        if (number.empty() || number[0] == '-' || number[0] == '+' || *end) return NONE;
    }
    return negative ? -value : value;
}

std::vector<std::string> split(std::string_view text, std::string_view separator)
{
    std::vector<std::string> parts;
    // An empty separator is found nowhere, so the text stays whole. There is one part more than
    // there are separators: "a,,b" gives "a", "" and "b", and empty text gives one empty part.
    for (std::size_t end; !separator.empty() && (end = text.find(separator)) != std::string_view::npos;) {
        parts.emplace_back(text.substr(0, end));
        text.remove_prefix(end + separator.size());
    }
    parts.emplace_back(text);
    return parts;
}

std::string replaceAll(std::string text, std::string_view what, std::string_view with)
{
    // An empty `what` would be found at every position, and the loop might not end.
    if (what.empty()) return text;
    // Going on behind the inserted text keeps "a" to "aa" from replacing its own result forever.
    for (std::size_t at = 0; (at = text.find(what, at)) != std::string::npos; at += with.size())
        text.replace(at, what.size(), with);
    return text;
}

std::string trim(std::string_view text)
{
    const std::size_t first = text.find_first_not_of(BLANKS);
    if (first == std::string_view::npos) return {};
    return std::string(text.substr(first, text.find_last_not_of(BLANKS) - first + 1));
}

std::string fillTemplate(std::string_view pattern, const std::vector<std::string>& arguments)
{
    std::string out;
    while (!pattern.empty()) {
        const std::size_t open = pattern.find('{');
        out += pattern.substr(0, open);
        if (open == std::string_view::npos) break;
        pattern.remove_prefix(open);
        std::size_t index = 0;
        const char* const end = pattern.data() + pattern.size();
        const auto [after, error] = std::from_chars(pattern.data() + 1, end, index);
        // The index type is unsigned, so "{-1}" fails to parse, as "{}" does. With two arguments
        // "{7}" is out of range. In such cases only the brace is copied, and the rest goes through
        // the loop as ordinary text.
        if (error == std::errc() && after != end && *after == '}' && index < arguments.size()) {
            out += arguments[index];
            pattern.remove_prefix(static_cast<std::size_t>(after + 1 - pattern.data()));
        } else {
            out += '{';
            pattern.remove_prefix(1);
        }
    }
    return out;
}

std::string placeInText(std::string_view text, std::size_t offset)
{
    const std::string_view before = text.substr(0, offset);
    const auto line = 1 + std::count(before.begin(), before.end(), '\n');
    const std::size_t lineStart = before.rfind('\n') + 1; // npos + 1 is 0
    return "line " + std::to_string(line) + ", column " + std::to_string(before.size() - lineStart + 1);
}

} // namespace rt
