#pragma once

#include "game/Animations/IAnimation.h"
#include "runtime/display/Geometry.h"

#include <memory>

namespace rt {
class DisplayObjectContainer;
class MovieClip;
} // namespace rt

namespace game {

struct LoseReceiveData;

// Lines that float up over a point of the screen: what was spent or received, or a short message.
class LoseReceiveAnimation : public IAnimation {
public:
    LoseReceiveAnimation(std::shared_ptr<rt::DisplayObjectContainer> layer, rt::Point screen,
                         const LoseReceiveData& data);
    ~LoseReceiveAnimation() override;

private:
    void onFrame();

    std::shared_ptr<rt::DisplayObjectContainer> mLayer;
    std::shared_ptr<rt::MovieClip> mClip;
};

} // namespace game
