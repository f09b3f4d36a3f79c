#pragma once

#include "game/Renderer/IHWRenderable.h"

namespace game {

// A drawable with a place and a size, in pixels of the layer that draws it.
class IDisplayObject : public IHWRenderable {
public:
    virtual double x() const = 0;
    virtual double y() const = 0;
    virtual void setX(double value) = 0;
    virtual void setY(double value) = 0;
    virtual double width() const = 0;
    virtual double height() const = 0;
};

} // namespace game
