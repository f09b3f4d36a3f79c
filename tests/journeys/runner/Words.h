#pragma once

#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

namespace journey {

// A line that can't be understood, or that didn't hold.
class Problem : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// The words of a line, taken one after another. Quotes keep blanks together; "#" at the start
// of a word begins a comment.
class Words {
public:
    explicit Words(const std::string& line);
    Words(std::vector<std::string> words) : mWords(std::move(words)) {}

    bool atEnd() const { return mNext == mWords.size(); }
    std::string next(const char* expected); // a Problem names what was expected at the end of the line
    bool take(const std::string& word);     // the next word if it is this one
    std::optional<double> takeNumber();     // the next word if it is a number
    double nextNumber(const char* expected);
    std::string rest(); // joined by blanks
    // Takes "NAME VALUE" out of the words left, wherever it stands.
    std::optional<std::string> option(const std::string& name);
    void end() const; // a Problem if anything is left

private:
    std::vector<std::string> mWords;
    std::size_t mNext = 0;
};

} // namespace journey
