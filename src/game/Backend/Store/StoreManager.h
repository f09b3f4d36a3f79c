#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IStoreManager.h"

namespace game {

// Stand-in.
class StoreManager : public BaseManager, public IStoreManager {
public:
    void requestBuyItem(const std::string& itemId, double count) override {}
};

} // namespace game
