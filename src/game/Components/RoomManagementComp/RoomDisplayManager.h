#pragma once

#include "game/UIUtilities/IMovieClipContainer.h"
#include "runtime/display/DisplayObjectContainer.h"
#include "runtime/events/Owner.h"

namespace game {

class RoomData;

// Stand-in.
class RoomDisplayManager : public rt::Owner, public IMovieClipContainer {
public:
    static inline bool allowFrameUpdate = true;

    void init() {}
    void onFrame() {}
    std::shared_ptr<rt::Sprite> mc() const override { return mClip; }
    std::shared_ptr<rt::Sprite> venueOverlayLayer() const { return mClip; }
    bool inPrivateRoom() const { return false; }
    RoomData* currentRoomData() const { return nullptr; }

private:
    std::shared_ptr<rt::Sprite> mClip = std::make_shared<rt::Sprite>();
};

} // namespace game
