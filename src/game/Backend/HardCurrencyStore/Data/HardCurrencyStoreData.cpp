#include "game/Backend/HardCurrencyStore/Data/HardCurrencyStoreData.h"

namespace game {

HardCurrencyStoreData::HardCurrencyStoreData(const rt::Json& data) : mStoreId(data["storeId"].asText())
{
    for (const rt::Json& line : data["items"].items())
        mItems.push_back(std::make_unique<HardCurrencyStoreItemData>(line));
}

std::vector<IHardCurrencyStoreItemData*> HardCurrencyStoreData::items() const
{
    std::vector<IHardCurrencyStoreItemData*> items;
    for (const auto& item : mItems) items.push_back(item.get());
    return items;
}

} // namespace game
