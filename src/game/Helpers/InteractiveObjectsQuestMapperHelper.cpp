/*
 * Answers which quests concern an object of a room from an index built once, on the first
 * question. Building it walks through every quest, and later questions are mere map searches.
 * Quests that appear afterwards stay unknown until a reset.
 */
#include "game/Helpers/InteractiveObjectsQuestMapperHelper.h"

#include "game/BackendInterfaces/IQuest.h"
#include "game/BackendInterfaces/IQuestsManager.h"
#include "game/QWBackend.h"

#include <map>
#include <optional>

namespace game {
namespace {

using Place = std::pair<std::string, std::string>; // room and object
using Lookup = std::map<Place, std::vector<IQuest*>>;

// Empty means not built yet, which differs from built without entries.
std::optional<Lookup> lookup;

Lookup makeLookup()
{
    Lookup made;
    for (IQuest* quest : QWBackend::quests()->getAllQuests())
        for (const auto& [room, objects] : quest->getAllContextualStatesLookup())
            for (const std::string& object : objects) made[{room, object}].push_back(quest);
    return made;
}

} // namespace

const std::vector<IQuest*>& InteractiveObjectsQuestMapperHelper::getQuestsForObject(const std::string& roomName,
                                                                                    const std::string& objectId)
{
    // Lives on, so that a reference can be returned even when nothing is found.
    static const std::vector<IQuest*> none;
    if (!lookup) lookup = makeLookup();
    const auto found = lookup->find({roomName, objectId});
    return found == lookup->end() ? none : found->second;
}

// Destroys the lists too, so references handed out earlier must no longer be used.
void InteractiveObjectsQuestMapperHelper::reset() { lookup.reset(); }

} // namespace game
