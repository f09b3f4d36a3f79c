/*
 * Typed views of the server's replies about ad networks: each getter looks its field up in the
 * reply's data object at the time of the call, and nothing is stored here.
 */
#pragma once

#include "game/Backend/PHPBaseReply.h"
#include "game/utils/BaseJsonContainer.h"

namespace game {

class getSpoonsorPayOffersMessage : public PHPBaseReply {
public:
    using PHPBaseReply::PHPBaseReply;
    // PromotionManager copies the offers into a member, so they outlast the reply.
    const rt::Json& promotions() const { return dataObject()["promotions"]; }
    int timeout() const { return BaseJsonContainer::toInt(dataObject()["timeout"]); } // ms until the next; 0: none
};

class getVungleAppIdMessage : public PHPBaseReply {
public:
    using PHPBaseReply::PHPBaseReply;
    const std::string& appId() const { return dataObject()["appId"].asText(); }
};

// Kept whole by PromotionManager, unlike the other two, whose fields it copies out.
class getMediaBrixInitDataMessage : public PHPBaseReply {
public:
    using PHPBaseReply::PHPBaseReply;
    const std::string& baseUrl() const { return dataObject()["baseUrl"].asText(); }
    const std::string& appId() const { return dataObject()["appId"].asText(); }
    double refreshAdsCachingSeconds() const
    {
        return BaseJsonContainer::toNumber(dataObject()["refreshAdsCachingSeconds"]);
    }
};

} // namespace game
