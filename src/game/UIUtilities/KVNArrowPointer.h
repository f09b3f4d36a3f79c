#pragma once

#include "game/UIUtilities/KVNButton.h"
#include "runtime/display/DisplayObjectContainer.h"

namespace game {

// The animated arrow that points at a part of the interface, from inside a locator clip.
class KVNArrowPointer {
public:
    using Locator = std::shared_ptr<rt::DisplayObjectContainer>;

    void init(std::shared_ptr<rt::MovieClip> arrow, const Locator& locator = nullptr); // and activates it
    void setLocator(const Locator& locator);
    // Whether this locator has another name or place than the current one.
    bool needToChangeLocator(const rt::DisplayObject& locator) const;

    void activate();
    void deactivate();
    void terminate(); // gives up the arrow
    void setClickHandler(KVNButton::ClickHandler handler) { mOnClick = std::move(handler); }

    const std::shared_ptr<rt::MovieClip>& mc() const { return mArrow; }
    bool visible() const;
    void setVisible(bool value);

private:
    std::shared_ptr<rt::MovieClip> mArrow;
    Locator mCurrentLocator;
    std::unique_ptr<KVNButton> mArrowButton; // while active
    KVNButton::ClickHandler mOnClick;
};

} // namespace game
