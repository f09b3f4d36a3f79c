/*
 * Switches between two sets of components, the menu's and the items', on top of the tab handling
 * of the base class. Choosing a tab hides the menu through select, and the back button brings it
 * back; activate starts with the menu shown.
 */
#include "game/UIUtilities/MenuTabLayoutManager.h"

#include "runtime/display/MovieClip.h"

namespace game {

MenuTabLayoutManager::MenuTabLayoutManager(std::shared_ptr<rt::Sprite> container,
                                           std::shared_ptr<rt::MovieClip> backButton,
                                           std::shared_ptr<rt::Sprite> menuButtons, Components menuComponents,
                                           Components itemsComponents)
    : TabsManager(std::move(container)),
      mBackClip(std::move(backButton)),
      mMenuButtons(std::move(menuButtons)),
      mMenuComponents(std::move(menuComponents)),
      mItemsComponents(std::move(itemsComponents))
{
}

void MenuTabLayoutManager::activate(const std::optional<std::vector<std::string>>& tabs)
{
    deactivate();
    showMenu(true);
    // Without a back clip, the menu returns only with the next activate.
    if (mBackClip) {
        mBackButton = std::make_unique<KVNButton>(mBackClip);
        mBackButton->setClickHandler([this](rt::MouseEvent&) {
            // The menu is already visible when the handler runs, and the current tab is left as it
            // was.
            showMenu(true);
            if (const auto handler = mBackHandler) handler();
        });
    }
    TabsManager::activate(tabs);
}

void MenuTabLayoutManager::deactivate()
{
    mBackButton.reset();
    TabsManager::deactivate();
}

// Also the current tab can be chosen: the menu shows none as picked.
void MenuTabLayoutManager::select(const std::string& clipName)
{
    showMenu(false);
    setCurrentTab(clipName);
}

void MenuTabLayoutManager::showMenu(bool shown)
{
    for (const auto& component : mMenuComponents) component->setVisible(shown);
    // Runs second, so a component in both lists follows the items.
    for (const auto& component : mItemsComponents) component->setVisible(!shown);
}

} // namespace game
