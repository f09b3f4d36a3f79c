#pragma once

#include "runtime/display/DisplayObjectContainer.h"

namespace game {

// A part of the interface that hands out its clip.
class IMovieClipContainer {
public:
    virtual ~IMovieClipContainer() = default;
    virtual std::shared_ptr<rt::Sprite> mc() const = 0;
};

} // namespace game
