#pragma once

#include "runtime/events/Owner.h"

#include <memory>

namespace rt {
class DisplayObjectContainer;
class MovieClip;
} // namespace rt

namespace game {

// Shows a menu at the pointer when its target is clicked.
class KVNContextMenu : public rt::Owner {
public:
    using Container = std::shared_ptr<rt::DisplayObjectContainer>;

    // `container` receives the menu. Without `registerOnMouseClick` only open() opens it.
    KVNContextMenu(Container target, std::shared_ptr<rt::MovieClip> menu, Container container,
                   bool registerOnMouseClick = true);

    void open();
    void deactivate(); // closes it
    void terminate();  // closes it for good

private:
    Container mTarget;
    std::shared_ptr<rt::MovieClip> mMenu;
    Container mMcContainer;
};

} // namespace game
