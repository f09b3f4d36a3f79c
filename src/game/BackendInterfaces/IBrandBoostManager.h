#pragma once

#include "game/BackendInterfaces/IBaseManager.h"

#include <string>

namespace game {

// Redeeming codes of brand campaigns.
class IBrandBoostManager : public virtual IBaseManager {
public:
    virtual void redeemBBItem(const std::string& code) = 0;
};

} // namespace game
