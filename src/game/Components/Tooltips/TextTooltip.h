#pragma once

#include "game/Components/Tooltips/GenericTooltip.h"

#include <memory>

namespace rt {
class DisplayObject;
}

namespace game {

// A text that appears over something of the interface, as long as this lives.
class TextTooltip {
public:
    TextTooltip(std::shared_ptr<rt::DisplayObject> target, const std::string& text); // or its key
    ~TextTooltip();
    TextTooltip(const TextTooltip&) = delete;
    TextTooltip& operator=(const TextTooltip&) = delete;

private:
    std::shared_ptr<rt::DisplayObject> mTarget;
    GenericTooltip mTooltip;
};

} // namespace game
