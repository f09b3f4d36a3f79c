/*
 * An abstract entry for purchases, taking an item id and a count and returning nothing.
 */
#pragma once

#include "game/BackendInterfaces/IBaseManager.h"

#include <string>

namespace game {

// Buying catalogue items.
class IStoreManager : public virtual IBaseManager {
public:
    virtual void requestBuyItem(const std::string& itemId, double count) = 0;
};

} // namespace game
