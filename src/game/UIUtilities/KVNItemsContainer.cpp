/*
 * Holds the records and live entries that a window's list works with. Entries are deactivated at
 * once but destroyed with a later task of the loop, so that a click handler can rebuild the list
 * it came from.
 */
#include "game/UIUtilities/KVNItemsContainer.h"

#include "runtime/Runtime.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace game {

KVNItemsContainer::~KVNItemsContainer() { clearAll(); }

void KVNItemsContainer::begin(std::shared_ptr<rt::Sprite> container, Items items, ItemClass itemClass)
{
    // Runs first, because deactivation still works on the old container and its entries.
    deactivate();
    mContainerMC = std::move(container);
    mItemsList = std::move(items);
    mItemClass = std::move(itemClass);
}

void KVNItemsContainer::clearAll()
{
    if (mActiveItemsList.empty()) return;
    // They end a little later: one of them may be in the middle of its own click.
    const auto entries = std::make_shared<std::vector<Entry>>(std::exchange(mActiveItemsList, {}));
    for (const Entry& entry : *entries) entry->deactivate();
    // The empty task is there for what it captures: the entries are destroyed along with it.
    rt::runtime().loop->post([entries] {});
}

int KVNItemsContainer::getItemIndex(const ItemObject& item) const
{
    const auto found = std::ranges::find(mItemsList, item);
    if (found == mItemsList.end()) throw std::invalid_argument("Item not found");
    return static_cast<int>(found - mItemsList.begin());
}

std::shared_ptr<rt::MovieClip> KVNItemsContainer::getItemByIndex(int index) const
{
    return mItemInventory ? mItemInventory->find<rt::MovieClip>("item" + std::to_string(index)) : nullptr;
}

} // namespace game
