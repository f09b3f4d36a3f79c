/*
 * Counts requests per name, so that the store hears of a name only at its first request and its
 * last release by this owner.
 */
#include "game/Vantrel/ResourceRequester.h"

#include "game/Vantrel/ResourceManager.h"

#include <stdexcept>

namespace game {

void ResourceRequester::requestResource(const std::string& name)
{
    if (++mCounts[name] == 1) ResourceManager::getManager()->requestResource(name);
}

void ResourceRequester::releaseResource(const std::string& name)
{
    const auto count = mCounts.find(name);
    if (count == mCounts.end()) throw std::logic_error("Resource not requested");
    if (--count->second > 0) return;
    mCounts.erase(count);
    ResourceManager::getManager()->releaseResource(name);
}

void ResourceRequester::releaseAll()
{
    // One release per name, whatever its count, matches the single request made. The manager may
    // be gone by then.
    if (CoreResourceManager* manager = ResourceManager::getManager())
        for (const auto& [name, count] : mCounts) manager->releaseResource(name);
    mCounts.clear();
}

} // namespace game
