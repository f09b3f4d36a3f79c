#pragma once

#include "runtime/display/DisplayObjectContainer.h"

namespace game {

// Lies over the game while the server is silent, so that nobody plays on for nothing. It is no window:
// what is open, or about to be placed, stays as it is. Only the question whether to quit is asked above it.
class LineCover : public rt::Owner {
public:
    explicit LineCover(std::shared_ptr<rt::Sprite> layer);

    bool isShown() const { return mIsSilent && !mIsQuitting; }

private:
    void makeCover();
    void update();

    std::shared_ptr<rt::Sprite> mLayer;
    bool mIsSilent = false;
    bool mIsQuitting = false; // the question is open
};

} // namespace game
