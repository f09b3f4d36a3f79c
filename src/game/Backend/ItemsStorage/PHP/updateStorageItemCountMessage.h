#pragma once

#include "game/Backend/PHPBaseReply.h"

namespace game {

// An item with its count.
class updateStorageItemCountMessage : public PHPBaseReply {
public:
    using PHPBaseReply::PHPBaseReply;
};

} // namespace game
