#pragma once

#include "runtime/events/Owner.h"

namespace game {

class ILootRoom;
class LootEvent;
class QuestCompleteEvent;

// Turns what the backend has granted into drops in the room.
class LootController : public rt::Owner {
public:
    explicit LootController(const ILootRoom& room) : mRoom(room) {}
    void init();

private:
    void onLoot(LootEvent& event);
    void onQuestComplete(QuestCompleteEvent& event);

    const ILootRoom& mRoom;
};

} // namespace game
