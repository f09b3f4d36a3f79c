/*
 * Turns numbers, durations and dates into display text and checks names, passwords and e-mail
 * addresses. The checks go byte by byte and refuse anything beyond ASCII, so an accented letter
 * fails. Unit names come from StringsTranslator, while clock displays, dates and thousands commas
 * have one fixed form. Durations are split by whole division, so a rest is dropped and not rounded
 * up.
 */
#include "game/UIUtilities/Utilities.h"

#include "game/Application/StringTable.h"
#include "game/Application/StringsTranslator.h"
#include "runtime/data/Text.h"

#include <algorithm>
#include <chrono>
#include <string_view>

namespace game {
namespace {

std::string twoDigits(int number) { return (number < 10 ? "0" : "") + std::to_string(number); }

std::string withUnit(int number, const char* unitKey)
{
    return std::to_string(number) + " " + StringsTranslator::getString(unitKey);
}

bool isDigit(char c) { return c >= '0' && c <= '9'; }
bool isLetter(char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); }
bool isLetterOrDigit(char c) { return isLetter(c) || isDigit(c); }
bool isWordCharacter(char c) { return isLetterOrDigit(c) || c == '_'; }

bool isWord(const std::string& text, std::size_t shortest, std::size_t longest)
{
    return text.size() >= shortest && text.size() <= longest && std::ranges::all_of(text, isLetterOrDigit);
}

// Letters and digits; between them runs of one and the same separator.
bool isLocalPart(std::string_view text)
{
    if (text.empty() || !isLetterOrDigit(text.front()) || !isLetterOrDigit(text.back())) return false;
    for (std::size_t i = 1; i < text.size(); ++i) {
        if (isLetterOrDigit(text[i])) continue;
        if (std::string_view("_-.+").find(text[i]) == std::string_view::npos) return false;
        // "a..b" passes, "a._b" doesn't, as its "_" follows a different separator. i starts at 1,
        // so text[i - 1] exists.
        if (!isLetterOrDigit(text[i - 1]) && text[i - 1] != text[i]) return false;
    }
    return true;
}

// Labels of word characters, parted by hyphens or single dots; 2 to 6 letters at the end.
bool isDomain(std::string_view text)
{
    const std::size_t dot = text.rfind('.');
    if (dot == std::string_view::npos) return false;
    const std::string_view top = text.substr(dot + 1), labels = text.substr(0, dot);
    if (top.size() < 2 || top.size() > 6 || !std::ranges::all_of(top, isLetter)) return false;
    std::size_t length = 0; // of the label so far
    // Starting as if after a dot refuses a leading hyphen or dot.
    char before = '.';
    for (const char c : labels) {
        // A hyphen may follow a hyphen, but a dot must follow a word character: "a--b" passes,
        // "a-.b" doesn't.
        if (isWordCharacter(c))
            ++length;
        else if ((c == '-' && before != '.') || (c == '.' && isWordCharacter(before)))
            length = 0;
        else
            return false;
        before = c;
    }
    // A hyphen resets the count too, so this measures the piece after the last separator. It is 0
    // when there are no labels or they end in a separator.
    return length >= 1 && length <= 63;
}

} // namespace

std::string Utilities::formatNumber(std::int64_t number)
{
    std::string text = std::to_string(number);
    const std::ptrdiff_t sign = number < 0;
    // "-1234567" gets commas at 5 and then at 2; stopping above sign keeps "-123" from becoming
    // "-,123".
    for (std::ptrdiff_t at = std::ssize(text) - 3; at > sign; at -= 3) text.insert(static_cast<std::size_t>(at), ",");
    return text;
}

std::string Utilities::convertSeondosToClockDisplay(int seconds)
{
    const int hours = seconds / 3600;
    return (hours > 0 ? twoDigits(hours) + ":" : "") + convertSecondsToMinutesDisplay(seconds);
}

std::string Utilities::convertSecondsToMinutesDisplay(int seconds)
{
    // 3907 seconds are 65 minutes, shown as 5, and 7 seconds: "05:07".
    return twoDigits(seconds / 60 % 60) + ":" + twoDigits(seconds % 60);
}

std::string Utilities::convertSecondsToTimeDisplay(int seconds)
{
    std::string text;
    // Parts of 0 are left out: 3605 gives hours and seconds only, and 0 gives an empty text.
    for (const auto& [number, unit] : {std::pair{seconds / 3600, StringTable::HOURS_SHORT},
                                       {seconds / 60 % 60, StringTable::MINUTES_SHORT},
                                       {seconds % 60, StringTable::SECONDS_SHORT}})
        if (number != 0) text += withUnit(number, unit) + " ";
    return text;
}

std::string Utilities::convertSecondsMinOrHoursDisplay(int seconds)
{
    return seconds < 3600 ? withUnit(seconds / 60, StringTable::MINUTES_SHORT)
                          : withUnit(seconds / 3600, StringTable::HOURS_SHORT);
}

// Its months count from 0.
std::string Utilities::dateToString(double utcMs)
{
    using namespace std::chrono;
    const auto time = sys_time<milliseconds>(milliseconds(static_cast<std::int64_t>(utcMs)));
    const year_month_day date(floor<days>(time));
    // 5 March 2024 in UTC gives "5/2/2024".
    return std::to_string(unsigned(date.day())) + "/" + std::to_string(unsigned(date.month()) - 1) + "/" +
           std::to_string(int(date.year()));
}

// isWord() comes first, as front() needs a text that isn't empty.
bool Utilities::accountValidation(const std::string& name) { return isWord(name, 3, 12) && !isDigit(name.front()); }
bool Utilities::passwordValidation(const std::string& password) { return isWord(password, 4, 10); }

bool Utilities::emailValidation(const std::string& address)
{
    // The first "@" parts the address; a second one ends up in the domain, which refuses it.
    const std::size_t at = address.find('@');
    return at != std::string::npos && isLocalPart(std::string_view(address).substr(0, at)) &&
           isDomain(std::string_view(address).substr(at + 1));
}

bool Utilities::isStringAscii(const std::string& text)
{
    // Tabs and line breaks fail, and so do the bytes of a multi-byte character; an empty text
    // passes.
    return std::ranges::all_of(text, [](unsigned char c) { return c >= 32 && c <= 127; });
}

std::string Utilities::capitalizeFirstLetter(const std::string& text)
{
    const std::string first = rt::firstCharacters(text, 1);
    // The first character may take several bytes, so the rest starts at its size and not at 1.
    // "hELLO" gives "Hello".
    return first.size() == text.size() ? text : rt::upperCase(first) + rt::lowerCase(text.substr(first.size()));
}

} // namespace game
