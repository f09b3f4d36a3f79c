#pragma once

namespace game {

// A part of the HUD that the tutorial shows and hides.
class IHudElement {
public:
    virtual ~IHudElement() = default;
    virtual void setVisible(bool visible) = 0;
};

} // namespace game
