/*
 * Splits an address at "?" and keeps its parameters in a map for lookup by name.
 */
#include "game/utils/URLManager.h"

#include "runtime/data/Text.h"

namespace game {

URLManager::URLManager(const std::string& address)
{
    const std::vector<std::string> parts = rt::split(address, "?");
    mUrl = parts[0];
    if (parts.size() < 2) return;
    for (const std::string& pair : rt::split(rt::percentDecode(parts[1]), "&")) {
        const std::vector<std::string> words = rt::split(pair, "=");
        // Pairs without "=" are dropped, and a repeated name keeps its last value: "a=1&b&a=2"
        // leaves a as "2".
        if (words.size() > 1) mParameters[words[0]] = words[1];
    }
}

std::string URLManager::getValue(const std::string& name) const
{
    const auto found = mParameters.find(name);
    return found == mParameters.end() ? "" : found->second;
}

} // namespace game
