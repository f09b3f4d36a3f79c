#pragma once

#include "runtime/display/DisplayObjectContainer.h"
#include "runtime/events/Owner.h"

namespace game {

// Gives the whole screen of a phone to an open window, as long as that is the one in view: the
// HUD and the room are gone, and its lists, which the GPU draws, show through it.
class FullScreenWindow : public rt::Owner {
public:
    explicit FullScreenWindow(std::shared_ptr<rt::Sprite> window);
    ~FullScreenWindow() override;

private:
    void follow();
    void fill(bool fills);

    std::shared_ptr<rt::Sprite> mWindow;
    bool mFills = false;
};

} // namespace game
