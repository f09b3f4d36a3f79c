#pragma once

namespace game {

// What the buttons of the HUD do.
class IHUD {
public:
    virtual ~IHUD() = default;
    virtual void openStore() = 0;
    virtual void openNavigation() = 0; // the world map
    virtual void openInventory() = 0;
    virtual void openAvatar() = 0;
    virtual void openSolantheCouture() = 0; // special clothes
    virtual void openPrivateRoom() = 0;     // the player's safehouse
    virtual void openPromoVideo() = 0;
    virtual void gotoPrevRoom() = 0;
    virtual void cancelBuy() = 0;
    virtual void openOptionsWindow() = 0;
};

} // namespace game
