#pragma once

#include "game/Application/IObjectsContainer.h"
#include "game/Components/LootComp/LootPiece.h"
#include "game/Events/AppLootEvent.h"

#include <vector>

namespace game {

class ILootRoom;

// Shows what the player has been given: pieces drop at the place that they come from, and are
// collected a moment later, or when they are tapped.
class Loot : public rt::Owner, public IObjectsContainer {
public:
    explicit Loot(ILootRoom& room);

    // The clip of the item's last piece in this room.
    rt::Owner* getObject(const std::string& itemId) override;

protected:
    // The piece has landed.
    virtual void onReadyToCollect(LootPiece& piece);

private:
    void onRoomLoaded();
    void onLootEvent(AppLootEvent& event);
    void drop(const LootEntry& entry, int count, bool isAutoAward, rt::Point place);
    void collect(LootPiece& piece);

    ILootRoom& mRoom;
    bool mRoomLoaded = false;
    std::vector<std::shared_ptr<LootPiece>> mPieces; // dropped in this room
    std::vector<AppLootEvent> mEarlyEvents;          // came while the room was made anew: it drops them when it stands
};

} // namespace game
