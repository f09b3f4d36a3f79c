#pragma once

#include "game/UIUtilities/TabsManager.h"

namespace game {

// The tabs of a phone window: a menu that gives way to the content of the chosen tab, and comes
// back with a back button.
class MenuTabLayoutManager : public TabsManager {
public:
    using Components = std::vector<std::shared_ptr<rt::DisplayObject>>;

    // `backButton` may be null. The menu's components are shown in turn with the items'.
    MenuTabLayoutManager(std::shared_ptr<rt::Sprite> container, std::shared_ptr<rt::MovieClip> backButton,
                         std::shared_ptr<rt::Sprite> menuButtons, Components menuComponents,
                         Components itemsComponents);

    void activate(const std::optional<std::vector<std::string>>& tabs = {}) override;
    void deactivate() override;
    void setBackButtonHandler(std::function<void()> handler) { mBackHandler = std::move(handler); }

protected:
    const std::shared_ptr<rt::Sprite>& getTabsContainer() const override { return mMenuButtons; }
    void select(const std::string& clipName) override;

private:
    void showMenu(bool shown);

    std::shared_ptr<rt::MovieClip> mBackClip;
    std::unique_ptr<KVNButton> mBackButton;
    std::shared_ptr<rt::Sprite> mMenuButtons;
    Components mMenuComponents;
    Components mItemsComponents;
    std::function<void()> mBackHandler;
};

} // namespace game
