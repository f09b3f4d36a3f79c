/*
 * Turns the server's list of conditions into a map by quest, goal and condition. Entries with a
 * negative place are dropped, and a later entry for the same key replaces the earlier one.
 */
#include "game/Backend/Quests/Data/SavedConditions.h"

#include "game/Backend/Core.h"
#include "game/Backend/Error/ErrorManager.h"
#include "game/utils/BaseJsonContainer.h"

#include <exception>

namespace game {
namespace {

rt::Json readExtraData(const rt::Json& entry)
{
    const std::string& text = entry["extraData"].asText();
    // No text and unreadable text both give null, so one bad entry costs its extra data but not
    // its completion or the rest of the list.
    if (text.empty()) return {};
    try {
        return rt::Json::parse(text, "saved condition of " + entry["questId"].asText());
    } catch (const std::exception& error) {
        Core::error()->reportError(ErrorManager::SEVERITY_ERROR, error.what());
        return {};
    }
}

} // namespace

SavedConditions::SavedConditions(const rt::Json& list)
{
    for (const rt::Json& entry : list.items()) {
        const int goal = BaseJsonContainer::toInt(entry["goalId"]);
        const int condition = BaseJsonContainer::toInt(entry["conditionId"]);
        // Checked before the cast, which would turn -1 into a huge unsigned place.
        if (goal < 0 || condition < 0) continue;
        mEntries[{entry["questId"].asText(), static_cast<unsigned>(goal), static_cast<unsigned>(condition)}] = {
            BaseJsonContainer::toInt(entry["isComplete"]) == 1, readExtraData(entry)};
    }
}

const rt::Json* SavedConditions::findExtraData(const Key& key) const
{
    const auto found = mEntries.find(key);
    return found == mEntries.end() || found->second.extraData.isNull() ? nullptr : &found->second.extraData;
}

} // namespace game
