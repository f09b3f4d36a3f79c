#pragma once

namespace game {

// The HUD is gone as long as there is one of these.
class HiddenHud {
public:
    HiddenHud();
    ~HiddenHud();
    HiddenHud(const HiddenHud&) = delete;
    HiddenHud& operator=(const HiddenHud&) = delete;
};

} // namespace game
