/*
 * Composes the text that names where the player came from, replacing two generic ids by the
 * configured partner name.
 */
#include "game/Backend/Configuration/Data/ApplicationParamsData.h"

#include "runtime/Runtime.h"

namespace game {

std::string ApplicationParamsData::refererId() const
{
    std::string id = getDataString("refererId");
    if (id == "rp" || id == "partner") id = rt::runtime().settings.text("partnerName", "Referral Partner");
    // With no partnerName set, "rp" and the campaign "spring" give "Referral Partner:spring".
    return mData["campaign"].isText() ? id + ":" + campaign() : id;
}

} // namespace game
