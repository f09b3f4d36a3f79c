#pragma once

#include "game/Backend/PHPBaseReply.h"

namespace game {

// The session that the hosted analytics count the player's reports to.
class swrveSessionMessage : public PHPBaseReply {
public:
    explicit swrveSessionMessage(const rt::Json& element)
        : PHPBaseReply(element), sessionKey(dataObject()["swrveSessionKey"].asText())
    {
    }
    const std::string sessionKey;
};

} // namespace game
