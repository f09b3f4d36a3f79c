#pragma once

#include "game/Backend/PHPBaseReply.h"

namespace game {

// Counts by item id.
class loadItemsStorageMessage : public PHPBaseReply {
public:
    using PHPBaseReply::PHPBaseReply;
};

} // namespace game
