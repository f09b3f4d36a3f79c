#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IBrandBoostManager.h"

namespace game {

class BBItemRedeemResponseMessage;

// Has the game server exchange the codes of brand campaigns for items.
class BrandBoostManager : public BaseManager, public IBrandBoostManager {
public:
    void redeemBBItem(const std::string& vexCode) override;
    void handle_BBItemRedeemResponse(const BBItemRedeemResponseMessage& message);
};

} // namespace game
