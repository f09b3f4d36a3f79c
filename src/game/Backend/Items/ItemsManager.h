#pragma once

#include "game/Backend/BaseManager.h"
#include "game/Backend/Items/Data/ItemData.h"
#include "game/BackendInterfaces/IItemsManager.h"

#include <map>
#include <memory>

namespace game {

// The item catalogue: everything that the shared content describes as an item.
class ItemsManager : public BaseManager, public IItemsManager {
public:
    int getPricePerTime(int seconds) const override;
    rt::Point getItemDimensions(const std::string& visualType, const std::string& direction) const override;
    const std::vector<ItemData*>& getAvailableItems() const override { return mItems; }
    ItemData* getItemById(const std::string& itemId) const override;
    bool isSolantheLocked(const std::string& itemId) const override;

    // Reports an id that is taken; the first record stays.
    void addItemDefintion(std::unique_ptr<ItemData> item);

protected:
    void onInitManager() override;

private:
    // Replaces an item of the same id.
    void store(std::unique_ptr<ItemData> item);

    std::vector<std::unique_ptr<ItemData>> mRecords; // replaced ones too: others may hold them
    std::vector<ItemData*> mItems;
    std::map<std::string, std::size_t, std::less<>> mPlaces; // in mItems
    rt::Json mTiles;                                         // footprints
};

} // namespace game
