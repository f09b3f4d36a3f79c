/*
 * Turns a one-line pattern into a path ending and a list of wanted values, and tests requests
 * against them. The constructor parses once. The public matches tries the request's own path
 * first, then its commands, through the private one.
 */
#include "http/Request.h"

#include "runtime/data/Text.h"

#include <algorithm>

namespace server {

RequestPattern::RequestPattern(const std::string& text)
{
    for (const std::string& word : rt::split(text, " ")) {
        if (word.empty()) continue;
        const auto equals = word.find('=');
        // Just one bare word ahead of the values becomes the path, less a leading "*": "*.php" is
        // kept as ".php". A bare word after that names a parameter that must be there and empty.
        if (mPath.empty() && mValues.empty() && equals == std::string::npos)
            mPath = word.substr(word.starts_with('*'));
        else
            mValues.emplace_back(word.substr(0, equals), equals == std::string::npos ? "" : word.substr(equals + 1));
    }
}

bool RequestPattern::matches(const std::string& path, const Parameters& parameters) const
{
    return path.ends_with(mPath) && std::all_of(mValues.begin(), mValues.end(), [&](const auto& value) {
               const std::string given = parameters.text(value.first);
               // An empty wanted value needs has() as well, since a missing parameter also reads
               // as "".
               return value.second == "*" ? !given.empty() : parameters.has(value.first) && given == value.second;
           });
}

bool RequestPattern::matches(const Request& request) const
{
    return matches(request.path, request.parameters) ||
           std::any_of(request.commands.begin(), request.commands.end(),
                       [&](const Command& command) { return matches(command.script, command.parameters); });
}

} // namespace server
