/*
 * Builds the commands that save a character and ask for a look; both go to characterLook.php,
 * which tells them apart by the action field.
 */
#pragma once

#include "game/Backend/PHPBaseURLBuilder.h"

namespace game {

class CharacterCustomizationPHP : public PHPBaseURLBuilder {
public:
    static PHPCommand buildSaveCharacterURL(const std::string& characterName, const std::string& look)
    {
        // Built apart from the others because escapeAll is set for the look alone.
        FormField lookField("charLook", look);
        lookField.escapeAll = true;
        return buildCompleteURL("characterLook.php",
                                {{"action", "saveCharacter"}, {"charname", characterName}, lookField});
    }
    static PHPCommand buildRequestCharacterLookURL(const std::string& userName)
    {
        return buildCompleteURL("characterLook.php", {{"action", "getCharacterLook"}, {"requestedUserName", userName}});
    }
};

} // namespace game
