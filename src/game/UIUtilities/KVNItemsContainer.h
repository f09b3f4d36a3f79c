#pragma once

#include "game/UIUtilities/IItemsContainerItem.h"
#include "runtime/display/MovieClip.h"
#include "runtime/events/Owner.h"

#include <optional>

namespace game {

// A window's list of records, shown through entries of the window's own class.
class KVNItemsContainer : public rt::Owner {
public:
    using Items = std::vector<ItemObject>;
    using Entry = std::unique_ptr<IItemsContainerItem>;
    // Makes an empty entry, which knows its window's handlers.
    using ItemClass = std::function<Entry()>;

    ~KVNItemsContainer() override;

    virtual void deactivate() = 0;
    bool active() const { return mActivated; }

    // Shows the part of the list with this item. Throws std::invalid_argument when it isn't in the list.
    virtual void gotoItemPage(const ItemObject& item) = 0;
    int getItemIndex(const ItemObject& item) const; // throws likewise
    // The slot or clip with this number among those shown; null when there is none.
    std::shared_ptr<rt::MovieClip> getItemByIndex(int index) const;
    const std::vector<Entry>& activeItemsList() const { return mActiveItemsList; }

protected:
    // Keeps what the list is to show; an active list is deactivated first.
    void begin(std::shared_ptr<rt::Sprite> container, Items items, ItemClass itemClass);
    void clearAll();

    std::shared_ptr<rt::Sprite> mContainerMC;
    std::shared_ptr<rt::Sprite> mItemInventory; // holds the slots or the entries' clips
    Items mItemsList;
    ItemClass mItemClass;
    std::vector<Entry> mActiveItemsList; // those that have been in view
    bool mActivated = false;
};

} // namespace game
