/*
 * Gathers settings as text in one map, where a later value replaces an earlier one. That is why
 * read() takes the file first and the command line second. Text becomes a number or a flag only
 * when it is asked for, so a bad number shows up at its first use.
 */
#include "runtime/Settings.h"

#include "runtime/data/Text.h"
#include "runtime/files/Files.h"

#include <stdexcept>

namespace rt {

Settings Settings::read(const std::string& file, int argc, char** argv)
{
    Settings settings;
    if (!file.empty())
        for (const std::string& line : split(readTextFile(file).value_or(""), "\n")) {
            // Splits at the first equals sign: "a=b=c" sets a to "b=c". Lines without one are
            // skipped, as are those beginning with '#'.
            const auto equals = line.find('=');
            const std::string name = trim(line.substr(0, equals));
            if (equals != std::string::npos && name[0] != '#') settings.set(name, trim(line.substr(equals + 1)));
        }
    for (int i = 1; i < argc; ++i) {
        const std::string name = argv[i];
        if (!name.starts_with("--"))
            throw std::invalid_argument("unknown argument '" + name + "', expected --name value");
        // "--a --b 5" sets a to "true" and b to "5".
        const bool hasValue = i + 1 < argc && !std::string(argv[i + 1]).starts_with("--");
        settings.set(name.substr(2), hasValue ? argv[++i] : "true");
    }
    return settings;
}

std::string Settings::text(const std::string& name, const std::string& fallback) const
{
    const auto found = mValues.find(name);
    return found == mValues.end() ? fallback : found->second;
}

double Settings::number(const std::string& name, double fallback) const
{
    const auto found = mValues.find(name);
    if (found == mValues.end()) return fallback;
    const double value = textToNumber(found->second);
    // Only NaN differs from itself.
    if (value != value)
        throw std::invalid_argument("setting '" + name + "' is '" + found->second + "', expected a number");
    return value;
}

bool Settings::flag(const std::string& name, bool fallback) const
{
    const std::string value = text(name, fallback ? "true" : "false");
    // Other words, such as "on" or "True", count as false, even when the fallback is true.
    return value == "true" || value == "1" || value == "yes";
}

} // namespace rt
