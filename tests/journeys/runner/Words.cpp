/*
 * Splits a line into words once, in the constructor, and then hands them out from a position that
 * only moves forward. The take methods leave the position alone when the word doesn't fit, so a
 * caller can try one after another; the next methods throw a Problem instead.
 */
#include "Words.h"

#include "runtime/data/Text.h"

#include <algorithm>
#include <cmath>

namespace journey {

// Quotes may open or close inside a word: say "a b"c gives the two words say and a bc.
Words::Words(const std::string& line)
{
    bool isQuoted = false, isInWord = false, isEscaped = false;
    for (const char c : line) {
        if (c == '\\' && !isEscaped) {
            isEscaped = true;
            continue;
        }
        if (c == '"' && !isEscaped) {
            isQuoted = !isQuoted;
            // Starts the word at the quote itself, so that "" gives an empty word and not none.
            if (!isInWord) mWords.emplace_back();
            isInWord = true;
        } else if (!isQuoted && (c == ' ' || c == '\t' || c == '\r')) {
            isInWord = false;
        } else if (!isQuoted && !isInWord && c == '#') {
            return;
        } else {
            if (!isInWord) mWords.emplace_back();
            isInWord = true;
            mWords.back() += c;
        }
        isEscaped = false;
    }
    if (isQuoted) throw Problem("a quote isn't closed");
}

std::string Words::next(const char* expected)
{
    if (atEnd()) throw Problem(std::string("the line ends where ") + expected + " was expected");
    return mWords[mNext++];
}

bool Words::take(const std::string& word)
{
    if (atEnd() || mWords[mNext] != word) return false;
    ++mNext;
    return true;
}

std::optional<double> Words::takeNumber()
{
    if (atEnd() || mWords[mNext].empty()) return {};
    const double number = rt::textToNumber(mWords[mNext]);
    if (std::isnan(number)) return {};
    ++mNext;
    return number;
}

double Words::nextNumber(const char* expected)
{
    if (const auto number = takeNumber()) return *number;
    // takeNumber left the word in place, so next can name it here. At the end of the line next
    // throws its own Problem.
    throw Problem("'" + next(expected) + "' stands where " + expected + " was expected");
}

std::string Words::rest()
{
    std::string text;
    while (!atEnd()) text += (text.empty() ? "" : " ") + mWords[mNext++];
    return text;
}

std::optional<std::string> Words::option(const std::string& name)
{
    // Looks only from the current position on, so taken words aren't found again and mNext stays
    // right after the erasure.
    const auto found = std::find(mWords.begin() + static_cast<std::ptrdiff_t>(mNext), mWords.end(), name);
    if (found == mWords.end() || found + 1 == mWords.end()) return {};
    const std::string value = found[1];
    mWords.erase(found, found + 2);
    return value;
}

void Words::end() const
{
    if (!atEnd()) throw Problem("'" + mWords[mNext] + "' is one word too many");
}

} // namespace journey
