#pragma once

#include "game/Animations/IAnimation.h"
#include "runtime/display/DisplayObjectContainer.h"
#include "runtime/loop/Loop.h"

#include <memory>
#include <vector>

namespace game {

class AnimationRequestEvent;

// Runs the short animations that the interface asks for, while the player is in a room.
class AnimationsController : public rt::Owner {
public:
    explicit AnimationsController(std::shared_ptr<rt::DisplayObjectContainer> textLayer);

private:
    void onRequest(AnimationRequestEvent& event);
    std::unique_ptr<IAnimation> make(const AnimationRequestEvent& event); // null for an unknown type
    void onStartInteraction() { mNextReward = 0; }
    double takeRewardDelay(); // of the next piece of loot: seconds until those before it have jumped
    void onRoomLoaded();
    void onLeaveRoom();
    void onFrame();

    std::shared_ptr<rt::DisplayObjectContainer> mTextLayer; // above the windows
    std::shared_ptr<rt::Sprite> mRoomTexts = std::make_shared<rt::Sprite>();
    std::vector<std::unique_ptr<IAnimation>> mRunning;
    bool mInRoom = false;
    double mNextReward = 0; // when the next piece of loot may jump, in frame time
};

} // namespace game
