#pragma once

#include "game/UIUtilities/KVNScreenClickable.h"

namespace game {

// Takes the pointer over a fixed rectangle of the stage.
class KVNScreenClickableArea : public KVNScreenClickable {
public:
    explicit KVNScreenClickableArea(const rt::Rect& area) : KVNScreenClickable(100), mArea(area) {}

protected:
    rt::Rect area() const override { return mArea; }

private:
    rt::Rect mArea;
};

} // namespace game
