#pragma once

#include <memory>

namespace rt {
class MovieClip;
}

namespace game {

class ICloseConfirmWindow;
class KVNButton;

// The quit window as the player sees it. Has a clip only while it is active.
class CloseConfirmWindowUI {
public:
    explicit CloseConfirmWindowUI(ICloseConfirmWindow& logic);
    ~CloseConfirmWindowUI();

    void activate();
    void deactivate();
    bool isActive() const { return mClip != nullptr; }
    const std::shared_ptr<rt::MovieClip>& mc() const { return mClip; }

private:
    ICloseConfirmWindow& mLogic;
    std::shared_ptr<rt::MovieClip> mClip;
    std::unique_ptr<KVNButton> mLeaveButton;
    std::unique_ptr<KVNButton> mCancelButton;
};

} // namespace game
