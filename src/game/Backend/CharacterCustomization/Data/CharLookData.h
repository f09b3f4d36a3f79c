#pragma once

#include "game/Backend/CharacterCustomization/Data/CharacterDescription.h"

#include <optional>

namespace game {

// A character's look: what it wears as a man and as a woman, and which of them it is.
class CharLookData {
public:
    explicit CharLookData(rt::Json look) : mLook(std::move(look)) {}
    // Throws std::runtime_error for a text that isn't JSON.
    explicit CharLookData(const std::string& json) : mLook(json.empty() ? rt::Json() : rt::Json::parse(json, "look")) {}

    const std::string& gender() const { return mLook["gender"].asText(); }
    std::optional<CharacterDescription> description() const { return getCharDescByGender(gender()); }
    std::optional<CharacterDescription> getCharDescByGender(const std::string& gender) const
    {
        if (!mLook[gender].isObject()) return {};
        return CharacterDescription(mLook[gender], gender);
    }
    std::string jsonString() const { return mLook.dump(); }

private:
    rt::Json mLook;
};

} // namespace game
