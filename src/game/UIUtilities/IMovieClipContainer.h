#pragma once

#include <memory>

namespace rt {
class DisplayObject;
}

namespace game {

// A part of the interface that hands out its clip.
class IMovieClipContainer {
public:
    virtual ~IMovieClipContainer() = default;
    virtual std::shared_ptr<rt::DisplayObject> mc() const = 0;
};

} // namespace game
