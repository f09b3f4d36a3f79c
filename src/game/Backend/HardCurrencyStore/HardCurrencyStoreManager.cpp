#include "game/Backend/HardCurrencyStore/HardCurrencyStoreManager.h"

#include "game/Backend/ContentLoader/ContentLoaderManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/HardCurrencyStore/Data/HardCurrencyStoreData.h"

namespace game {

HardCurrencyStoreManager::HardCurrencyStoreManager() = default;
HardCurrencyStoreManager::~HardCurrencyStoreManager() = default;

void HardCurrencyStoreManager::onInitManager()
{
    for (const rt::Json& store : Core::contentLoader()->getRequiredJson("hardCurrencyStore.json")["stores"].items())
        mStores.push_back(std::make_unique<HardCurrencyStoreData>(store));
}

std::vector<IHardCurrencyStoreData*> HardCurrencyStoreManager::getAvailableStores() const
{
    std::vector<IHardCurrencyStoreData*> stores;
    for (const auto& store : mStores) stores.push_back(store.get());
    return stores;
}

} // namespace game
