#pragma once

#include "game/Components/LootComp/ILootRoom.h"
#include "game/UIUtilities/IMovieClipContainer.h"
#include "runtime/events/Owner.h"

namespace game {

class RoomData;

// Stand-in.
class RoomDisplayManager : public rt::Owner, public IMovieClipContainer, public ILootRoom {
public:
    static inline bool allowFrameUpdate = true;

    void init() {}
    void onFrame() {}
    std::shared_ptr<rt::Sprite> mc() const override { return mClip; }
    std::shared_ptr<rt::Sprite> venueOverlayLayer() const override { return mClip; }
    bool inPrivateRoom() const { return false; }
    RoomData* currentRoomData() const { return nullptr; }

    std::string currentRoomName() const override { return ""; }
    std::optional<rt::Point> placeOnOverlay(const std::string& objectId) const override { return {}; }
    std::string localPlayerId() const override { return ""; }

private:
    std::shared_ptr<rt::Sprite> mClip = std::make_shared<rt::Sprite>();
};

} // namespace game
