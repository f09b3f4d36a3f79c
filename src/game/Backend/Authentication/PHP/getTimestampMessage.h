/*
 * Reads the server's time from a reply, converting it to a number at each call.
 */
#pragma once

#include "game/Backend/PHPBaseReply.h"
#include "game/utils/BaseJsonContainer.h"

namespace game {

class getTimestampMessage : public PHPBaseReply {
public:
    using PHPBaseReply::PHPBaseReply;

    double timestamp() const { return BaseJsonContainer::toNumber(dataObject()["timestamp"]); }
};

} // namespace game
