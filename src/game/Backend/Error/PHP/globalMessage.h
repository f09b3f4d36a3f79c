#pragma once

#include "game/Backend/PHPBaseReply.h"

namespace game {

// A fatal failure on the server's side.
class globalMessage : public PHPBaseReply {
public:
    using PHPBaseReply::PHPBaseReply;
};

} // namespace game
