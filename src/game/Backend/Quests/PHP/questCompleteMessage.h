/*
 * Adds nothing to the base reply but a type of its own.
 */
#pragma once

#include "game/Backend/PHPBaseReply.h"

namespace game {

class questCompleteMessage : public PHPBaseReply {
public:
    using PHPBaseReply::PHPBaseReply;
};

} // namespace game
