/*
 * Gives a reply its own type and adds no accessors.
 */
#pragma once

#include "game/Backend/PHPBaseReply.h"

namespace game {

class roomDecorationsMessage : public PHPBaseReply {
public:
    using PHPBaseReply::PHPBaseReply;
};

} // namespace game
