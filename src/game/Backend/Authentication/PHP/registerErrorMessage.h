/*
 * Names the user whose registration was refused; the error code comes from the base class.
 */
#pragma once

#include "game/Backend/PHPBaseReply.h"

namespace game {

class registerErrorMessage : public PHPBaseReply {
public:
    using PHPBaseReply::PHPBaseReply;

    const std::string& username() const { return dataObject()["username"].asText(); }
};

} // namespace game
