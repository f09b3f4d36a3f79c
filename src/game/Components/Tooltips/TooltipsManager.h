#pragma once

#include "runtime/display/DisplayObjectContainer.h"
#include "runtime/display/InputEvents.h"

#include <functional>
#include <map>

namespace game {

class ListPressedEvent;

// Shows the tooltips of things on a layer of their own, next to the pointer and one at a time.
// Whoever registers a tooltip fills it, and takes it away in the end.
class TooltipsManager : public rt::Owner {
public:
    using Node = std::shared_ptr<rt::DisplayObject>;

    void init(std::shared_ptr<rt::Sprite> layer); // forgets all tooltips

    // Shown while the pointer is over the target. `onShow`: just before.
    void addTooltip(const Node& target, const Node& tooltip, std::function<void()> onShow = nullptr);
    // Shown only when asked for.
    void addTooltipWithoutRegisterToMouseEvents(const Node& target, const Node& tooltip,
                                                std::function<void()> onShow = nullptr);
    void removeTooltip(const Node& target);

    void showIOTooltip(const rt::DisplayObject& target);
    void hideAllTooltips();
    bool isShowing(const rt::DisplayObject& target) const;

private:
    struct Entry {
        Node tooltip;
        std::function<void()> onShow;
        std::weak_ptr<rt::DisplayObject> target;
    };

    void onMouseOver(rt::MouseEvent& event);
    void onMouseOut(rt::MouseEvent& event);
    void onMouseMove(rt::MouseEvent& event);
    void onListPressed(ListPressedEvent& event); // shows the tooltip around the part until the next press
    void onNextPress() { hide(mPressed); }
    void hide(const void* target);
    void arrange(const Entry& entry) const;

    std::shared_ptr<rt::Sprite> mUIComponent;
    std::map<const void*, Entry> mTooltipsDic; // by target
    const void* mPressed = nullptr;
};

} // namespace game
