#pragma once

#include "game/Components/AvatarCustomizationComp/AvatarCustomizationUI.h"

namespace game {

class FullScreenWindow;
class KVNItemsScrollingContainer;
class MenuTabLayoutManager;

// The wardrobe on phones: fills the screen; the clothes are behind a menu, in a list that scrolls.
class AvatarCustomizationUIPhone : public AvatarCustomizationUI {
public:
    AvatarCustomizationUIPhone(IAvatarCustomization& logic, std::string collection);
    ~AvatarCustomizationUIPhone() override;

    void deactivate() override;
    void setVisible(bool visible) override;

protected:
    void activateTabs(const std::string& category) override;
    void showCurrentTab() override;
    void cutHole() override;

private:
    void onTab();
    void fillScreen();

    std::unique_ptr<MenuTabLayoutManager> mMenu;
    std::unique_ptr<KVNItemsScrollingContainer> mScroller;
    std::unique_ptr<FullScreenWindow> mFullScreen;
};

} // namespace game
