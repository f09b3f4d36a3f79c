#pragma once

#include "game/Backend/CharacterCustomization/Data/CharLookData.h"
#include "game/Backend/PHPBaseReply.h"

#include <exception>
#include <memory>

namespace game {

// Somebody's name and look; the look is null for a player without character, and for one whose look
// can't be read.
class loadCharacterMessage : public PHPBaseReply {
public:
    explicit loadCharacterMessage(const rt::Json& element)
        : PHPBaseReply(element),
          username(dataObject()["username"].asText()),
          characterName(dataObject()["characterName"].asText())
    {
        const std::string& costume = dataObject()["costume"].asText();
        if (costume.empty()) return;
        try {
            const auto look = std::make_shared<const CharLookData>(costume);
            if (look->description()) characterLook = look;
        } catch (const std::exception&) {
        }
        isBroken = !characterLook;
    }
    const std::string username, characterName;
    std::shared_ptr<const CharLookData> characterLook;
    bool isBroken = false;
};

} // namespace game
