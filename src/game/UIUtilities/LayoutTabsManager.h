#pragma once

#include "game/UIUtilities/TabsManager.h"

namespace game {

// A strip of tabs made from a list of names, with buttons of one skin.
class LayoutTabsManager {
public:
    struct Tab {
        std::string name;
        std::string displayName{}; // empty: the name
    };

    // Takes everything out of the container.
    explicit LayoutTabsManager(std::shared_ptr<rt::Sprite> container, Layouts type = Layouts::LAYOUT_HORIZONTAL,
                               unsigned limiter = 1, int xOffset = 0, int yOffset = 0, bool centered = false);

    // `skin`: the symbol of the buttons. Chooses the default tab, else the first, and tells the
    // handler. A single tab is chosen without a strip.
    void activate(const std::vector<Tab>& tabs, const std::string& skin, const std::string& defaultTab = "");
    void deactivate();

    void selectTab(const std::string& name) { mTabs.selectTab(name); }
    const std::string& currentTab() const { return mTabs.currentTab().empty() ? mOnlyTab : mTabs.currentTab(); }
    void setTabChangeHandler(std::function<void()> handler);

private:
    std::shared_ptr<rt::Sprite> mContainer;
    LayoutManager mLayout;
    TabsManager mTabs;
    std::string mOnlyTab;
    std::function<void()> mChangeHandler;
    bool mCentered;
};

} // namespace game
