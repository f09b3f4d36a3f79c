#pragma once

#include "game/UIUtilities/KVNButton.h"
#include "game/UIUtilities/LayoutManager.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace game {

// A strip of tab buttons over the clips in a container, each named after its tab with "Tab"
// behind it ("STORAGETab"). The chosen one is shown picked.
class TabsManager : public rt::Owner {
public:
    // `layout`: null leaves the tabs where they are drawn.
    explicit TabsManager(std::shared_ptr<rt::Sprite> container, std::unique_ptr<LayoutManager> layout = nullptr);
    ~TabsManager() override;

    // With a list, in any case, only its tabs are shown. None is chosen yet.
    virtual void activate(const std::optional<std::vector<std::string>>& tabs = {});
    virtual void deactivate();

    void selectTab(const std::string& name); // as a click would
    const std::string& currentTab() const { return mCurrentTab; }
    void setTabChangeHandler(std::function<void()> handler) { mChangeHandler = std::move(handler); }
    void setTabButtonState(const std::string& clipName, bool isEnabled);

    const std::vector<std::string>& tabsList() const { return mTabsList; }
    std::vector<std::shared_ptr<rt::MovieClip>> getListOfTabs() const;

protected:
    virtual const std::shared_ptr<rt::Sprite>& getTabsContainer() const { return mContainer; }
    virtual void select(const std::string& clipName);
    void setCurrentTab(const std::string& clipName); // tells the handler

private:
    KVNButton* buttonOf(const std::string& clipName) const;

    std::shared_ptr<rt::Sprite> mContainer;
    std::unique_ptr<LayoutManager> mLayout;
    std::vector<std::unique_ptr<KVNButton>> mButtons;
    std::vector<std::string> mTabsList;
    std::string mCurrentTab; // empty: none
    std::function<void()> mChangeHandler;
};

} // namespace game
