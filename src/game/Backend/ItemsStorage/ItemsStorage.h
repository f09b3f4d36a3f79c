#pragma once

#include "game/Backend/Inventory/OwnedItemsManager.h"
#include "game/BackendInterfaces/IItemsStorage.h"

namespace game {

class loadItemsStorageMessage;
class updateStorageItemCountMessage;

// Items that the store doesn't sell and that wait to be placed in the safehouse.
class ItemsStorage : public OwnedItemsManager, public IItemsStorage {
public:
    static constexpr const char* STORAGE_ITEM = "STORAGE_ITEM";

    void addItemToStorage(const std::string& itemId) { addToItemCount(itemId, 1); }
    void removeItemFromStorage(const std::string& itemId) { removeFromItem(itemId, 1); }

    void handle_loadItemsStorage(const loadItemsStorageMessage& reply);
    void handle_updateStorageItemCount(const updateStorageItemCountMessage& reply);

protected:
    void countWasSet(const std::string& itemId, unsigned count) override;
};

} // namespace game
