#pragma once

#include "runtime/display/Geometry.h"
#include "runtime/events/Owner.h"
#include "runtime/loop/Loop.h"

#include <functional>
#include <memory>
#include <string>

namespace rt {
class MovieClip;
class TextField;
} // namespace rt

namespace game {

class HWPanel;
class InteractiveObject;

// Over an object of the room that was tapped: what it is, what can be done, what that takes and
// how much is done. A tap on it counts as one on the object.
class InteractiveObjectTooltip : public rt::Owner {
public:
    explicit InteractiveObjectTooltip(const InteractiveObject& object); // lives as long
    ~InteractiveObjectTooltip() override;

    void setClickHandler(std::function<void()> handler) { mClickHandler = std::move(handler); }
    void setTitle(const std::string& title);
    void setActivity(const std::string& activity);
    void setEnergy(const std::string& costItemId, double count); // of an object that costs something
    void setProgress(int current, int total);
    void setTimeToReset(double time); // of what is used up until then: the time left takes the place of the activity
    void updateDisplay();             // after changes

    const std::shared_ptr<rt::MovieClip>& mc() const { return mClip; }

private:
    void onAddedToStage() { showCopy(true); }
    void onRemovedFromStage() { showCopy(false); }
    void showCopy(bool isShown); // what the player sees
    rt::Point place() const;     // of its tip, in the room's world
    void showTimeLeft();

    const InteractiveObject& mAttachedObject;
    std::shared_ptr<rt::MovieClip> mClip;
    std::shared_ptr<rt::MovieClip> mBackground;
    std::shared_ptr<rt::MovieClip> mEnergyBar;
    std::shared_ptr<rt::TextField> mTitle, mActivity, mStepsCount, mEnergyCount;
    double mDefaultWidth, mDefaultEnergyX;
    double mTimeToReset = 0;
    rt::Timer mCountdown;
    std::function<void()> mClickHandler;
    std::unique_ptr<HWPanel> mCopy;
};

} // namespace game
