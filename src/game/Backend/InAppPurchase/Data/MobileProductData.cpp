#include "game/Backend/InAppPurchase/Data/MobileProductData.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Core.h"

namespace game {

std::string MobileProductData::itunesProductId() const
{
    const std::string& appId = Core::configuration()->appId();
    return appId.empty() ? productId() : appId + "." + productId();
}

} // namespace game
