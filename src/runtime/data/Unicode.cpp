/*
 * Decodes UTF-8 one code point at a time and builds conversion, counting, cutting and letter case
 * on that. Reading goes through nextCharacter, which moves a position forward by at least one
 * byte, so the loops end on broken input too. Where UTF-8 is written from code points, append does
 * it.
 */
#include "runtime/data/Text.h"

#include <algorithm>

namespace rt {
namespace {

constexpr char32_t BROKEN = 0xFFFD;

// Reads one character and moves `at` behind it. A broken sequence counts as one character.
char32_t nextCharacter(std::string_view text, std::size_t& at)
{
    // The caller makes sure that `at` is inside the text.
    const auto first = static_cast<unsigned char>(text[at++]);
    if (first < 0x80) return first;
    const int following = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : 1;
    // 0x80 to 0xC1 are stray following bytes or starts of overlong forms, and above 0xF4 lies
    // nothing but values beyond U+10FFFF. Only this one byte is used up.
    if (first < 0xC2 || first > 0xF4) return BROKEN;
    // Leaves the value bits of the first byte: the mask is 0x1F, 0x0F or 0x07 for one, two or
    // three following bytes.
    char32_t character = first & (0x3F >> following);
    for (int i = 0; i < following; ++i) {
        // The byte that doesn't fit isn't used up, so the next call starts with it: 0xE2 'A' gives
        // U+FFFD and then 'A'.
        if (at >= text.size() || (static_cast<unsigned char>(text[at]) & 0xC0) != 0x80) return BROKEN;
        character = character << 6 | (static_cast<unsigned char>(text[at++]) & 0x3F);
    }
    constexpr char32_t SMALLEST[] = {0, 0x80, 0x800, 0x10000};
    const bool surrogate = character >= 0xD800 && character < 0xE000;
    // Refuses overlong forms too: E0 80 80 would decode to 0, but three bytes must give at least
    // 0x800.
    return character < SMALLEST[following] || character > 0x10FFFF || surrogate ? BROKEN : character;
}

void append(std::string& out, char32_t c)
{
    const auto tail = [&](int shift) { out += static_cast<char>(0x80 | ((c >> shift) & 0x3F)); };
    if (c < 0x80) {
        out += static_cast<char>(c);
    } else if (c < 0x800) {
        out += static_cast<char>(0xC0 | c >> 6);
        tail(0);
    } else if (c < 0x10000) {
        // U+20AC becomes E2 82 AC: the top four bits, then twice six.
        out += static_cast<char>(0xE0 | c >> 12);
        tail(6);
        tail(0);
    } else {
        out += static_cast<char>(0xF0 | c >> 18);
        tail(12);
        tail(6);
        tail(0);
    }
}

template <class Change>
std::string changeEach(std::string_view text, Change change)
{
    std::string out;
    out.reserve(text.size());
    for (std::size_t at = 0; at < text.size();) change(out, nextCharacter(text, at));
    return out;
}

} // namespace

std::u16string utf8ToUtf16(std::string_view utf8)
{
    std::u16string out;
    out.reserve(utf8.size());
    for (std::size_t at = 0; at < utf8.size();) {
        const char32_t c = nextCharacter(utf8, at);
        if (c < 0x10000) {
            out += static_cast<char16_t>(c);
        } else {
            // U+1F600 leaves 0xF600, whose upper part 0x3D gives 0xD83D and whose lower ten bits
            // 0x200 give 0xDE00.
            out += static_cast<char16_t>(0xD800 + ((c - 0x10000) >> 10));
            out += static_cast<char16_t>(0xDC00 + ((c - 0x10000) & 0x3FF));
        }
    }
    return out;
}

std::string utf16ToUtf8(std::u16string_view utf16)
{
    std::string out;
    out.reserve(utf16.size());
    for (std::size_t i = 0; i < utf16.size(); ++i) {
        char32_t c = utf16[i];
        const bool high = c >= 0xD800 && c < 0xDC00, low = c >= 0xDC00 && c < 0xE000;
        // A pair uses up two units, hence the ++i. A surrogate without its partner becomes U+FFFD.
        if (high && i + 1 < utf16.size() && utf16[i + 1] >= 0xDC00 && utf16[i + 1] < 0xE000)
            c = 0x10000 + ((c - 0xD800) << 10) + (utf16[++i] - 0xDC00u);
        else if (high || low)
            c = BROKEN;
        append(out, c);
    }
    return out;
}

std::size_t characterCount(std::string_view utf8)
{
    std::size_t count = 0;
    for (std::size_t at = 0; at < utf8.size(); ++count) nextCharacter(utf8, at);
    return count;
}

std::string firstCharacters(std::string_view utf8, std::size_t count)
{
    std::size_t at = 0;
    for (; count > 0 && at < utf8.size(); --count) nextCharacter(utf8, at);
    // Cuts between characters, so no sequence is split; broken bytes in the kept part are copied
    // unchanged.
    return std::string(utf8.substr(0, at));
}

std::string upperCase(std::string_view utf8)
{
    return changeEach(utf8, [](std::string& out, char32_t c) {
        // 0xF7 is the division sign. 0xFF is left out because its capital isn't 32 below it.
        // Letters beyond this range stay as they are.
        const bool small = (c >= 'a' && c <= 'z') || (c >= 0xE0 && c <= 0xFE && c != 0xF7);
        if (c == 0xDF)
            out += "SS";
        else
            append(out, small ? c - 32 : c);
    });
}

std::string lowerCase(std::string_view utf8)
{
    return changeEach(utf8, [](std::string& out, char32_t c) {
        // 0xD7 is the multiplication sign, not a letter.
        const bool capital = (c >= 'A' && c <= 'Z') || (c >= 0xC0 && c <= 0xDE && c != 0xD7);
        append(out, capital ? c + 32 : c);
    });
}

} // namespace rt
