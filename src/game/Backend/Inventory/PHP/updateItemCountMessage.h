#pragma once

#include "game/Backend/PHPBaseReply.h"

namespace game {

// An item with its count.
class updateItemCountMessage : public PHPBaseReply {
public:
    using PHPBaseReply::PHPBaseReply;
};

} // namespace game
