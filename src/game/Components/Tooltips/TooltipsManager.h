#pragma once

#include "runtime/display/DisplayObjectContainer.h"
#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class TooltipsManager : public rt::Owner {
public:
    void init(std::shared_ptr<rt::Sprite>) {}
    void hideAllTooltips() {}
    void addTooltip(const std::shared_ptr<rt::DisplayObject>& target, const std::shared_ptr<rt::DisplayObject>& tooltip)
    {
    }
    void removeTooltip(const std::shared_ptr<rt::DisplayObject>& target) {}
    void showIOTooltip(const rt::DisplayObject& target) {}
    void addTooltipWithoutRegisterToMouseEvents(const rt::DisplayObject& target,
                                                const std::shared_ptr<rt::DisplayObject>& tooltip)
    {
    }
    void removeTooltip(const rt::DisplayObject& target) {}
};

} // namespace game
