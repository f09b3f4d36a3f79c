#pragma once

#include "game/Backend/PHPBaseReply.h"
#include "game/utils/BaseJsonContainer.h"

namespace game {

// Whether a production ends now, and what that has cost.
class speedUpMessage : public PHPBaseReply {
public:
    using PHPBaseReply::PHPBaseReply;
    const std::string& objectId() const { return dataObject()["objectId"].asText(); }
    const std::string& roomName() const { return dataObject()["roomName"].asText(); }
    int price() const { return BaseJsonContainer::toInt(dataObject()["price"]); }
};

} // namespace game
