#pragma once

#include "game/Backend/PHPBaseReply.h"

namespace game {

class loginMessage : public PHPBaseReply {
public:
    using PHPBaseReply::PHPBaseReply;

    const std::string& username() const { return dataObject()["username"].asText(); }
    const std::string& token() const { return dataObject()["token"].asText(); }
    const std::string& email() const { return dataObject()["email"].asText(); }
    const std::string& refererId() const { return dataObject()["refererId"].asText(); }
    const std::string& refererUsername() const { return dataObject()["refererUsername"].asText(); }
    // The server that keeps this player from now on; empty: this one.
    const std::string& newAllocation() const { return dataObject()["newAllocation"].asText(); }
};

} // namespace game
