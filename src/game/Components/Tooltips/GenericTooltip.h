#pragma once

#include "game/UIUtilities/IMovieClipContainer.h"
#include "runtime/display/DisplayObjectContainer.h"

#include <string>

namespace game {

// Stand-in.
class GenericTooltip : public IMovieClipContainer {
public:
    void setText(const std::string& text) {}
    std::shared_ptr<rt::Sprite> mc() const override { return mClip; }

private:
    std::shared_ptr<rt::Sprite> mClip = std::make_shared<rt::Sprite>();
};

} // namespace game
