#pragma once

#include "game/Backend/PHPBaseReply.h"

namespace game {

// The player's skills: values by skill id.
class loadSkillsMessage : public PHPBaseReply {
public:
    explicit loadSkillsMessage(const rt::Json& element) : PHPBaseReply(element), skills(dataObject()) {}
    const rt::Json skills;
};

} // namespace game
