#pragma once

#include "game/Backend/PHPBaseReply.h"

namespace game {

// One building of a safehouse.
class getRoomObjectMessage : public PHPBaseReply {
public:
    using PHPBaseReply::PHPBaseReply;
};

} // namespace game
