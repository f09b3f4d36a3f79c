#pragma once

#include "game/Components/HUDComp/HiddenHud.h"
#include "runtime/display/DisplayObjectContainer.h"
#include "runtime/events/Owner.h"

#include <optional>

namespace game {

// Gives the whole screen of a phone to an open window, as long as it is in view: the
// HUD and the room are gone, and its lists, which the GPU draws, show through it.
class FullScreenWindow : public rt::Owner {
public:
    explicit FullScreenWindow(std::shared_ptr<rt::Sprite> window);
    ~FullScreenWindow() override;

private:
    void follow();
    void fill(bool fills);

    std::shared_ptr<rt::Sprite> mWindow;
    std::optional<HiddenHud> mHiddenHud; // while it fills the screen
};

} // namespace game
