/*
 * Turns the movie clips of a container into a row of buttons of which one is picked. activate()
 * builds the buttons and tab names anew; a click or selectTab() ends in select(), which moves the
 * pick, stores the tab and calls the change handler. Buttons go by the full clip name, while
 * mCurrentTab and mTabsList hold it without the suffix. deactivate() brings the clips home, so
 * that activate() can find them again.
 */
#include "game/UIUtilities/TabsManager.h"

#include "runtime/data/Text.h"
#include "runtime/display/MovieClip.h"

#include <algorithm>

namespace game {
namespace {

const std::string SUFFIX = "Tab";

std::string tabNameOf(const std::string& clipName)
{
    const std::size_t at = clipName.find(SUFFIX);
    return at == std::string::npos ? clipName : clipName.substr(0, at) + clipName.substr(at + SUFFIX.size());
}

bool isListed(const std::string& tab, const std::vector<std::string>& list)
{
    // Only the list's entries are raised to upper case, so "storage" matches a clip "STORAGETab".
    return std::ranges::any_of(list, [&](const std::string& one) { return rt::upperCase(one) == tab; });
}

} // namespace

TabsManager::TabsManager(std::shared_ptr<rt::Sprite> container, std::unique_ptr<LayoutManager> layout)
    : mContainer(std::move(container)), mLayout(std::move(layout))
{
}

TabsManager::~TabsManager() = default;

std::vector<std::shared_ptr<rt::MovieClip>> TabsManager::getListOfTabs() const
{
    std::vector<std::shared_ptr<rt::MovieClip>> tabs;
    for (const auto& child : getTabsContainer()->children())
        if (auto tab = std::dynamic_pointer_cast<rt::MovieClip>(child)) tabs.push_back(std::move(tab));
    return tabs;
}

void TabsManager::activate(const std::optional<std::vector<std::string>>& tabs)
{
    mButtons.clear();
    mTabsList.clear();
    mCurrentTab.clear();
    // Collected before the layout's clip joins the container, so that it can't be taken for a tab.
    const auto clips = getListOfTabs();
    const bool arrange = tabs && mLayout;
    if (arrange) {
        mLayout->activate();
        mContainer->addChild(mLayout->mc());
    }
    for (const auto& clip : clips) {
        const std::string tab = tabNameOf(clip->name);
        if (tabs) {
            clip->setVisible(isListed(tab, *tabs));
            if (!clip->visible()) continue;
        }
        mTabsList.push_back(tab);
        auto& button = mButtons.emplace_back(std::make_unique<KVNButton>(clip));
        button->setClickHandler([this, name = clip->name](rt::MouseEvent&) { select(name); });
        if (arrange) mLayout->add(clip);
    }
}

void TabsManager::deactivate()
{
    // Must run while mButtons still leads to the clips: getListOfTabs() looks only among the
    // container's children.
    for (const auto& button : mButtons)
        if (const auto& home = getTabsContainer(); button->mc()->parent() != home.get()) home->addChild(button->mc());
    if (mLayout) mLayout->deactivate();
    mButtons.clear();
    mTabsList.clear();
    mCurrentTab.clear();
}

KVNButton* TabsManager::buttonOf(const std::string& clipName) const
{
    const auto found = std::ranges::find(mButtons, clipName, [](const auto& button) { return button->name(); });
    return found == mButtons.end() ? nullptr : found->get();
}

void TabsManager::selectTab(const std::string& name)
{
    if (buttonOf(name + SUFFIX)) select(name + SUFFIX);
}

void TabsManager::select(const std::string& clipName)
{
    if (mCurrentTab + SUFFIX == clipName) return;
    for (const auto& button : mButtons)
        if (button->isEnabled()) button->unPick();
    // clipName must have a button here; selectTab() checks this before it calls.
    buttonOf(clipName)->pick();
    setCurrentTab(clipName);
}

void TabsManager::setCurrentTab(const std::string& clipName)
{
    // "STORAGETab" has 10 characters, less 3 leaves "STORAGE"; min() keeps a shorter name from
    // wrapping below zero.
    mCurrentTab = clipName.substr(0, clipName.size() - std::min(clipName.size(), SUFFIX.size()));
    // Called through a copy, since the handler may replace or destroy mChangeHandler; it must stay
    // the last step.
    if (const auto handler = mChangeHandler) handler(); // may end this object
}

void TabsManager::setTabButtonState(const std::string& clipName, bool isEnabled)
{
    if (KVNButton* button = buttonOf(clipName)) button->setEnabled(isEnabled);
}

} // namespace game
