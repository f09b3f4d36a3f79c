#pragma once

#include "runtime/events/Owner.h"

#include <functional>
#include <memory>

namespace rt {
class DisplayObjectContainer;
}

namespace game {

class ClothingItemData;

// Shows the picture of a piece of clothing in a container with the child "imageSize".
class ItemView : public rt::Owner {
public:
    explicit ItemView(std::shared_ptr<rt::DisplayObjectContainer> container);

    // Does nothing while a picture is shown or on its way.
    void activate(const ClothingItemData& item, std::function<void()> onPresent);
    void deactivate();

private:
    void removeImage();

    std::shared_ptr<rt::DisplayObjectContainer> mContainer;
    bool mIsActive = false;
};

} // namespace game
