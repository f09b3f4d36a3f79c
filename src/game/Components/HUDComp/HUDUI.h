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

class IHUD;
class IncentivizedVideoAvailabilityEvent;
class KVNButton;
class QuestsBar;

// The HUD as the player sees it: its corners follow the screen, its buttons the room and the tutorial.
class HUDUI : public rt::Owner {
public:
    using Clip = std::shared_ptr<rt::MovieClip>;

    explicit HUDUI(IHUD& logic);
    ~HUDUI() override;
    void activate();

    void setVisible(bool value);
    void showCancelBuyButton(bool show);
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

private:
    using Operation = void (IHUD::*)();
    enum class Works { always, afterTutorial };
    using Button = std::unique_ptr<KVNButton>;

    void pinCorners();
    void makeQuestsBar();
    Button makeButton(const char* path, Operation operation, Works works = Works::afterTutorial);
    void fitQuestsBar();
    void onRoomLoaded();
    void onIncentivizedVideoAvailable(IncentivizedVideoAvailabilityEvent& event);
    void onOfferWallTimer();
    void showVideoButton(bool visible, std::function<void()> action);

    IHUD& mLogic;
    Clip mClip;
    Clip mCurrencyMeters;
    Button mOptionsButton, mStoreButton, mInventoryButton, mAvatarButton, mNavigationButton, mPrivateRoomButton,
        mBackToPrevRoomButton, mCancelButton, mVideoButton;
    std::map<std::string, rt::Owner*> mNamedObjects;
    std::unique_ptr<QuestsBar> mQuestsBar;
    bool mQuestsWereOpen = false; // when the HUD was hidden
    bool mOfferWallTimerIsSet = false;
};

} // namespace game
