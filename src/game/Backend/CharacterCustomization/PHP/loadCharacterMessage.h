#pragma once

#include "game/Backend/CharacterCustomization/Data/CharLookData.h"
#include "game/Backend/PHPBaseReply.h"

#include <memory>

namespace game {

// Somebody's name and look; the look is null for a player without character.
class loadCharacterMessage : public PHPBaseReply {
public:
    explicit loadCharacterMessage(const rt::Json& element)
        : PHPBaseReply(element),
          username(dataObject()["username"].asText()),
          characterName(dataObject()["characterName"].asText())
    {
        const std::string& costume = dataObject()["costume"].asText();
        if (!costume.empty()) characterLook = std::make_shared<const CharLookData>(costume);
    }
    const std::string username, characterName;
    std::shared_ptr<const CharLookData> characterLook;
};

} // namespace game
