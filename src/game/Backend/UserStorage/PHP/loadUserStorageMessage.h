#pragma once

#include "game/Backend/PHPBaseReply.h"

namespace game {

// The player's store as the server keeps it: a JSON text.
class loadUserStorageMessage : public PHPBaseReply {
public:
    using PHPBaseReply::PHPBaseReply;
};

} // namespace game
