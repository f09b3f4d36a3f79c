/*
 * Resolves the item ids that an attack's report names into item definitions while the event is
 * being constructed.
 */
#include "game/Backend/Rooms/Events/RivalAttackResultEvent.h"

#include "game/Backend/Core.h"
#include "game/Backend/Items/ItemsManager.h"

namespace game {
namespace {

// Ids that the items manager doesn't know are dropped, so the result can be shorter than the list;
// order and repeats stay.
std::vector<const ItemData*> itemsOf(const rt::Json& ids)
{
    std::vector<const ItemData*> items;
    for (const rt::Json& id : ids.items())
        if (const ItemData* item = Core::items()->getItemById(id.asText())) items.push_back(item);
    return items;
}

} // namespace

RivalAttackResultEvent::RivalAttackResultEvent(AttackResult result, const rt::Json& bestItemsUsed, rt::Json callback)
    : Event(RivalEvents::RIVAL_ATTACK_RESULT), mResult(std::move(result)), mCallback(std::move(callback))
{
    mResult.bestAttackItems = itemsOf(bestItemsUsed["attack"]);
    mResult.bestDefenseItems = itemsOf(bestItemsUsed["defense"]);
}

} // namespace game
