/*
 * Builds tab buttons from a list, lets mLayout place them and mTabs handle the choice, both
 * working on the same clip. With fewer than two tabs no buttons are made, and the name kept in
 * mOnlyTab answers for the current tab.
 */
#include "game/UIUtilities/LayoutTabsManager.h"

#include "game/UIUtilities/DynamicButton.h"

namespace game {

LayoutTabsManager::LayoutTabsManager(std::shared_ptr<rt::Sprite> container, Layouts type, unsigned limiter, int xOffset,
                                     int yOffset, bool centered)
    : mContainer(std::move(container)),
      mLayout(type, limiter, xOffset, yOffset),
      mTabs(mLayout.mc()),
      mCentered(centered)
{
    mContainer->removeChildren();
}

void LayoutTabsManager::setTabChangeHandler(std::function<void()> handler)
{
    // Kept here as well, because the path without a strip calls the handler itself. An empty list
    // calls it too, with an empty name.
    mChangeHandler = handler;
    mTabs.setTabChangeHandler(std::move(handler));
}

void LayoutTabsManager::activate(const std::vector<Tab>& tabs, const std::string& skin, const std::string& defaultTab)
{
    deactivate();
    mContainer->addChild(mLayout.mc());
    mContainer->setVisible(tabs.size() > 1);
    if (tabs.size() <= 1) {
        mOnlyTab = tabs.empty() ? "" : tabs.front().name;
        if (const auto handler = mChangeHandler) handler();
        return;
    }
    for (const Tab& tab : tabs) {
        const DynamicButton button(skin, tab.name, tab.displayName, true);
        button.mc()->name += "Tab";
        mLayout.add(button.mc());
    }
    mLayout.refresh();
    // Needs the final width, hence after refresh: a strip 300 wide is moved to -150.
    if (mCentered) mLayout.mc()->setX(-mLayout.mc()->width() / 2);
    mTabs.activate();
    mTabs.selectTab(defaultTab.empty() ? tabs.front().name : defaultTab);
}

void LayoutTabsManager::deactivate()
{
    mContainer->removeChild(mLayout.mc());
    mTabs.deactivate();
    mLayout.deactivate();
}

} // namespace game
