#pragma once

#include "game/UIUtilities/ItemObject.h"

#include <functional>
#include <memory>
#include <vector>

namespace rt {
class MovieClip;
}

namespace game {

class KVNButton;

// One entry of a list: fills a clip from a record and reports the player's actions to its
// window. Each serves one record, once.
class IItemsContainerItem {
public:
    using LoadedHandler = std::function<void(IItemsContainerItem&)>;
    using Buttons = std::vector<std::shared_ptr<KVNButton>>;

    virtual ~IItemsContainerItem() = default;

    // A paged list gives the clip to fill. A scrolling one gives none: the entry makes its own and
    // calls `onLoaded`, when there is one, each time its look has changed since.
    virtual void activate(const ItemObject& itemData, std::shared_ptr<rt::MovieClip> itemMC,
                          LoadedHandler onLoaded) = 0;
    virtual void deactivate() = 0;

    virtual std::shared_ptr<rt::MovieClip> mc() const = 0;
    virtual const ItemObject& itemData() const = 0;
    // All that can be clicked: a scrolling list shows copies of them.
    virtual const Buttons& buttons() const = 0;
};

} // namespace game
