/*
 * Checks the words of a command line against a table of options and prints that table as help.
 * Both work from the same CommandLineOption entries, so an option that is added there is accepted
 * and described at once. Values are only counted here; Settings::read stores them.
 */
#include "runtime/CommandLine.h"

#include "runtime/data/Text.h"

#include <algorithm>
#include <stdexcept>

namespace rt {
namespace {

bool isNamed(const CommandLineOption& option, const std::string& word)
{
    // The star matches the rest of the word: "service.*" takes "--service.url", while a plain name
    // must match in full.
    return std::ranges::any_of(split(option.names, " "), [&](const std::string& name) {
        return name.ends_with('*') ? word.starts_with("--" + name.substr(0, name.size() - 1)) : word == "--" + name;
    });
}

} // namespace

bool asksForHelp(int argc, char** argv)
{
    return std::find(argv + 1, argv + argc, std::string("--help")) != argv + argc;
}

std::string describe(std::span<const CommandLineOption> options)
{
    constexpr std::size_t MEANING_AT = 28;
    std::string text;
    for (const CommandLineOption& option : options) {
        // Names "a b" with value "N" give "  --a --b N". From 28 characters on, the meaning moves
        // to a line of its own.
        std::string left = "  --" + replaceAll(option.names, " ", " --") + " " + option.value;
        if (left.size() < MEANING_AT)
            left.resize(MEANING_AT, ' ');
        else
            left += "\n" + std::string(MEANING_AT, ' ');
        text += left + option.meaning + "\n";
    }
    return text;
}

void checkCommandLine(int argc, char** argv, std::span<const CommandLineOption> options)
{
    for (int i = 1; i < argc; ++i) {
        const std::string word = argv[i];
        const auto option = std::ranges::find_if(options, [&](const auto& known) { return isNamed(known, word); });
        if (option == options.end()) throw std::invalid_argument("unknown option '" + word + "', see --help");
        // Must pair words as Settings::read does: a following word is the value unless it begins
        // with two dashes, so "-5" is one.
        const bool hasValue = !option->value.empty() && i + 1 < argc && !std::string(argv[i + 1]).starts_with("--");
        if (hasValue)
            ++i;
        else if (!option->value.empty() && !option->value.starts_with('['))
            throw std::invalid_argument(word + " needs its " + option->value);
    }
}

} // namespace rt
