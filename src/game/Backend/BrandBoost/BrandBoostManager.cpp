/*
 * Sends a code to the server with redeemBBItem and announces the answer: the reply's data, read as
 * a boolean, becomes a BrandBoostEvent, which may be held back like other manager events.
 */
#include "game/Backend/BrandBoost/BrandBoostManager.h"

#include "game/Backend/BrandBoost/Events/BrandBoostEvent.h"
#include "game/Backend/BrandBoost/PHP/BBItemRedeemResponseMessage.h"
#include "game/Backend/BrandBoost/PHP/BrandBoostPHP.h"
#include "game/Backend/PHPLayer.h"

namespace game {

void BrandBoostManager::redeemBBItem(const std::string& vexCode)
{
    PHPLayer::fetchUrl(BrandBoostPHP::buildRedeemItem(vexCode));
}

void BrandBoostManager::handle_BBItemRedeemResponse(const BBItemRedeemResponseMessage& message)
{
    dispatchEvent(BrandBoostEvent(message.mRetObject.asBool()));
}

} // namespace game
