#pragma once

#include "game/Backend/PHPBaseReply.h"

namespace game {

// What is to grow in the room.
class getDepletableCreateOrderMessage : public PHPBaseReply {
public:
    using PHPBaseReply::PHPBaseReply;
};

} // namespace game
