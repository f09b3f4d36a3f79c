#pragma once

#include "runtime/events/Event.h"

#include <memory>

namespace game {

class CharLookData;

struct CharacterCustomizationEvents {
    static constexpr const char* CHARACTER_LOOK_READY = "CHARACTER_LOOK_READY";
    static constexpr const char* SAVE_CHARACTER_EVENT = "SAVE_CHARACTER_EVENT";
};

// What somebody is called and looks like. The look is null for a player without character.
class CharacterLookReadyEvent : public rt::Event {
public:
    CharacterLookReadyEvent(std::string user, std::string character, std::shared_ptr<const CharLookData> look)
        : Event(CharacterCustomizationEvents::CHARACTER_LOOK_READY),
          userName(std::move(user)),
          charName(std::move(character)),
          charLook(std::move(look))
    {
    }
    const std::string userName, charName;
    const std::shared_ptr<const CharLookData> charLook;
};

// The player's own character is being saved.
class SaveCharacterEvent : public rt::Event {
public:
    SaveCharacterEvent(std::string name, std::shared_ptr<const CharLookData> look)
        : Event(CharacterCustomizationEvents::SAVE_CHARACTER_EVENT),
          characterName(std::move(name)),
          characterLook(std::move(look))
    {
    }
    const std::string characterName;
    const std::shared_ptr<const CharLookData> characterLook;
};

} // namespace game
