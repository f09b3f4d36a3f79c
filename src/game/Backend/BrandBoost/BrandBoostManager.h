#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IBrandBoostManager.h"

namespace game {

// Stand-in.
class BrandBoostManager : public BaseManager, public IBrandBoostManager {
public:
    void redeemBBItem(const std::string& code) override {}
};

} // namespace game
