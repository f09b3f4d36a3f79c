/*
 * Joins two sources of loot into one kind of event for the room: the backend's loot from
 * interactions, and the rewards of completed quests. Both end in an AppLootEvent, whose last
 * argument is true just for quest rewards. The room is held by reference and must outlive this
 * controller.
 */
#include "game/Controllers/LootController.h"

#include "game/Backend/Interactions/Events/LootEvent.h"
#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Backend/ItemsStorage/PrivateRoomItemsStorage.h"
#include "game/Backend/Quests/Events/QuestCompleteEvent.h"
#include "game/BackendInterfaces/IInteractionManager.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/BackendInterfaces/IQuest.h"
#include "game/Components/LootComp/ILootRoom.h"
#include "game/Events/AppLootEvent.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"

namespace game {

void LootController::init()
{
    QWBackend::interactions()->addEventListener(InteractionsEvents::LOOT_EVENT, this, &LootController::onLoot);
    // Listens on the global events, not on the backend's quest manager, so rewards drop when
    // QuestController announces the completion, which may be after a change of room.
    GlobalEvents::addEventListener(QuestCompleteEvent::QUEST_QUEST_COMPLETE, this, &LootController::onQuestComplete);
}

void LootController::onLoot(LootEvent& event)
{
    // A building that was won waits in storage, whether its drop can be shown or not.
    for (const LootEntry& entry : event.lootList())
        if (dynamic_cast<ItemBuilding*>(QWBackend::items()->getItemById(entry.lootId)))
            QWBackend::privateRoomItemsStorage()->addItem(entry.lootId, entry.objectId);
    // Sent after the buildings are stored, so listeners already find them in storage.
    GlobalEvents::dispatchEvent(AppLootEvent(event.lootList(), event.objectId(), event.roomName(), false));
}

void LootController::onQuestComplete(QuestCompleteEvent& event)
{
    // A quest has no object in the room to drop from, so the player's own character takes that
    // place; without one no drop is sent.
    const std::string player = mRoom.localPlayerId();
    if (player.empty()) return;
    std::vector<LootEntry> rewards;
    for (const ItemCount& reward : event.quest().getRewards()) rewards.push_back({reward.itemId(), reward.itemCount()});
    GlobalEvents::dispatchEvent(AppLootEvent(std::move(rewards), player, mRoom.currentRoomName(), true));
}

} // namespace game
