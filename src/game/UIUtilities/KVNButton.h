#pragma once

#include "runtime/display/InputEvents.h"
#include "runtime/events/Owner.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace rt {
class MovieClip;
}

namespace game {

class HWButton;

constexpr double QUICK_TAPS_MS = 400; // taps that follow each other faster are one to the hand

struct ButtonOptions {
    bool animated = false;       // looks are played, not just shown
    bool stopPropagation = true; // clicks and presses reach nobody else
    bool draggable = false;      // entering it with the pointer held down counts as a click
};

// A clip that can be pressed. Its looks are frame labels of the clip, named after the pointer's
// events; one that the clip lacks shows as "mouseOut".
class KVNButton : public rt::Owner {
public:
    static constexpr const char* MOUSE_OUT = "mouseOut";
    static constexpr const char* DISABLED = "disabled";
    static constexpr const char* PICK = "pick";

    using ClickHandler = std::function<void(rt::MouseEvent&)>;

    // Active at once. Throws std::invalid_argument without a clip.
    explicit KVNButton(std::shared_ptr<rt::MovieClip> clip, ButtonOptions options = {});
    ~KVNButton() override;
    KVNButton(const KVNButton&) = delete;
    KVNButton& operator=(const KVNButton&) = delete;

    // Shows "mouseOut", even when disabled or picked: the owner then sets the look it wants.
    void activate();
    void deactivate();
    // The handler may replace itself or end this button.
    void setClickHandler(ClickHandler handler) { mClickHandler = std::move(handler); }
    const ClickHandler& clickHandler() const { return mClickHandler; }

    void enable();
    void disable();
    void setEnabled(bool enabled) { enabled ? enable() : disable(); }
    bool isEnabled() const { return !mDisabled; }

    // The chosen one of a group: keeps that look, and can still be clicked.
    void pick();
    void unPick();
    bool isPicked() const { return mPicked; }

    bool visible() const;
    void setVisible(bool value);
    const std::string& name() const;
    const std::shared_ptr<rt::MovieClip>& mc() const { return mClip; }

    // The same button drawn on the GPU. It doesn't follow later changes of this one.
    std::unique_ptr<HWButton> convertToHWButton() const;

protected:
    virtual void onClick(rt::MouseEvent& event);
    virtual void onMouseEvent(rt::MouseEvent& event);
    virtual void registerOnEvents();
    virtual void unRegisterEvents();
    bool hasLabel(std::string_view label) const;

    std::shared_ptr<rt::MovieClip> mClip;
    ButtonOptions mOptions;
    bool mActivated = false;

private:
    void show(const char* look);
    void enterLook(const std::string& look);
    void onEnterFrame();
    void endAnimation();

    std::string mCurrentState; // the look that plays
    bool mDisabled = false;
    bool mPicked = false;
    ClickHandler mClickHandler;
};

} // namespace game
