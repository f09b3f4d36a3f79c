#pragma once

#include "runtime/events/Event.h"
#include "runtime/events/Owner.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace game {

class IOwnedItem;
class ItemData;
class ItemQuantityChanged;

// An item that the backpack shows, and how many there are.
struct InventoryItemData {
    const ItemData* itemInfo;
    unsigned itemCount;

    const std::string& itemId() const;
};

struct InventoryEvent : rt::Event {
    static constexpr const char* INVENTORY_UPDATE = "INVENTORY_UPDATE";
    InventoryEvent() : Event(INVENTORY_UPDATE) {}
};

// What the player owns, in the categories of the backpack.
class InventoryController : public rt::Owner {
public:
    static constexpr const char* CONSUMABLES = "Consumables";
    static constexpr const char* STORAGE = "Storage"; // buildings that aren't placed; the window lists them
    using Rows = std::vector<InventoryItemData>;
    using Table = std::map<std::string, Rows>; // by category

    void init();

    const std::vector<std::string>& categoriesList() const { return mCategories; }
    Table inventoryHash() const { return mTable; }
    Rows getItemsPerCategory(const std::string& category) const;
    bool hasItem(const std::string& itemId) const;
    // As it was when the game began; null for what came later.
    std::shared_ptr<const IOwnedItem> getItemObject(const std::string& itemId) const;

private:
    void onQuantityChanged(ItemQuantityChanged& event);
    bool update(const std::string& itemId, unsigned count); // false for what the backpack doesn't show
    void addCategory(const std::string& category);

    Table mTable; // also of what is used up
    std::vector<std::string> mCategories;
    std::vector<std::shared_ptr<const IOwnedItem>> mOwnedAtStart;
};

} // namespace game
