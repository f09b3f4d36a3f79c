/*
 * Keeps one table from asset URL to shared GPU data and its number of users. The first user
 * registers the data with newObject and later ones join with useObject. The releaseObject that
 * brings the count to zero removes the entry and disposes the data.
 */
#include "game/Renderer/RenderObjectsRefCounter.h"

#include <stdexcept>
#include <unordered_map>

namespace game {
namespace {

struct RenderObjectRefCounterData {
    std::shared_ptr<SharedRenderData> renderData;
    // Whoever registers the data is its first user: newObject and one useObject make 2, so it
    // takes two releases to free it.
    int refCounter = 1;
};

auto& objects()
{
    static auto* all = new std::unordered_map<std::string, RenderObjectRefCounterData>; // outlives its users
    return *all;
}

auto existing(const std::string& sourceURL)
{
    const auto found = objects().find(sourceURL);
    if (found == objects().end()) throw std::logic_error("object not exist, check the code " + sourceURL);
    return found;
}

} // namespace

bool RenderObjectsRefCounter::hasObject(const std::string& sourceURL) { return objects().contains(sourceURL); }

void RenderObjectsRefCounter::newObject(const std::string& sourceURL, std::shared_ptr<SharedRenderData> objectData)
{
    if (!objects().try_emplace(sourceURL, RenderObjectRefCounterData{std::move(objectData)}).second)
        throw std::logic_error("object is already used, check the code " + sourceURL);
}

std::shared_ptr<SharedRenderData> RenderObjectsRefCounter::useObject(const std::string& sourceURL)
{
    RenderObjectRefCounterData& object = existing(sourceURL)->second;
    ++object.refCounter;
    return object.renderData;
}

void RenderObjectsRefCounter::releaseObject(const std::string& sourceURL)
{
    const auto found = existing(sourceURL);
    if (--found->second.refCounter > 0) return;
    // Moved out before the erase, which destroys the entry, so that the data can still be disposed
    // afterwards.
    const auto renderData = std::move(found->second.renderData);
    objects().erase(found);
    renderData->dispose();
}

} // namespace game
