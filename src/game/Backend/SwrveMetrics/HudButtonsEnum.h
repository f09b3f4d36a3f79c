/*
 * Gives each HUD button a fixed name for click reports; the constructor is private, so other code
 * gets its values from the static functions and can't make up a name.
 */
#pragma once

#include <string>

namespace game {

// The HUD's buttons, as click reports name them.
class HudButtonsEnum {
public:
    static HudButtonsEnum Store() { return {"Store"}; }
    static HudButtonsEnum Map() { return {"Map"}; }
    static HudButtonsEnum PrivateRoom() { return {"PrivateRoom"}; }
    static HudButtonsEnum Collections() { return {"Collections"}; }
    static HudButtonsEnum Rivals() { return {"Rivals"}; }
    static HudButtonsEnum Profile() { return {"Profile"}; }
    static HudButtonsEnum SolantheCouture() { return {"SolantheCouture"}; }
    static HudButtonsEnum Gift() { return {"Gift"}; }
    static HudButtonsEnum Inventory() { return {"Inventory"}; }

    const std::string& buttonName() const { return mName; }

private:
    // Not explicit, because the functions above return a braced name.
    HudButtonsEnum(const char* name) : mName(name) {}
    std::string mName;
};

} // namespace game
