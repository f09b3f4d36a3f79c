/*
 * Gives PHPBaseReply a type of its own, constructors included.
 */
#pragma once

#include "game/Backend/PHPBaseReply.h"

namespace game {

class getServerConfigurationMessage : public PHPBaseReply {
    using PHPBaseReply::PHPBaseReply;
};

} // namespace game
