#pragma once

#include "runtime/events/Owner.h"

#include <functional>
#include <map>
#include <memory>
#include <string>

namespace rt {
class DisplayObject;
class DisplayObjectContainer;
class MovieClip;
} // namespace rt

namespace game {

class DropDownMenu;
class IHUD;
class IncentivizedVideoAvailabilityEvent;
class KVNButton;
class QuestsBar;

// The HUD as the player sees it: its corners follow the screen, its buttons the room and the tutorial.
// Phones have most buttons in a menu.
class HUDUI : public rt::Owner {
public:
    static constexpr const char* MENU_BUTTON_CLICKED = "MenuButtonClicked"; // awaited by the tutorial
    using Clip = std::shared_ptr<rt::MovieClip>;

    explicit HUDUI(IHUD& logic);
    ~HUDUI() override;
    void activate();

    void setVisible(bool value);
    bool closeLists(); // false when none was open
    void showCancelBuyButton(bool show);
    void playSkillPointsEffect();
    rt::Owner* getObject(const std::string& name) const; // null for an unknown name

    const Clip& mc() const { return mClip; }
    std::shared_ptr<rt::DisplayObjectContainer> uiTopLeft() const;
    Clip currencyMeters() const { return mCurrencyMeters; }
    Clip softCurrencyBar() const;
    Clip hardCurrencyBar() const;
    Clip xpBar() const;
    Clip energyBar() const;
    Clip questsBar() const;
    Clip popUp(const char* name) const; // of quests that have ended
    std::shared_ptr<rt::DisplayObject> inventoryButton() const;
    std::shared_ptr<rt::DisplayObject> menuButton() const; // null but on phones

private:
    using Operation = void (IHUD::*)();
    enum class Works { always, afterTutorial };
    using Button = std::shared_ptr<KVNButton>;

    void pinCorners();
    void makeMenu();
    void makeButtons();
    void makeQuestsBar();
    Button makeButton(const std::string& name, Operation operation, Works works = Works::afterTutorial);
    Button place(const std::string& name); // in the menu or the corner
    void nameObjects();
    void onMenuButton();
    void closeMenu();
    void onRoomLoaded();
    void onIncentivizedVideoAvailable(IncentivizedVideoAvailabilityEvent& event);
    void onOfferWallTimer();
    void showVideoButton(bool visible, std::function<void()> action);

    IHUD& mLogic;
    Clip mClip;
    Clip mCurrencyMeters;
    Button mMenuButton; // of phones
    std::unique_ptr<DropDownMenu> mMenu;
    Button mOptionsButton, mStoreButton, mInventoryButton, mAvatarButton, mNavigationButton, mPrivateRoomButton,
        mBackToPrevRoomButton, mCancelButton, mVideoButton;
    std::map<std::string, rt::Owner*> mNamedObjects;
    std::unique_ptr<QuestsBar> mQuestsBar;
    bool mQuestsWereOpen = false, mMenuWasOpen = false; // when the HUD was hidden
    std::string mRoomName;                              // whose buttons are shown
    bool mOfferWallTimerIsSet = false;
};

} // namespace game
