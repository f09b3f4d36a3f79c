#pragma once

#include "runtime/display/MovieClip.h"

#include <functional>
#include <string>

namespace game {

// The clip of the collection pop-up: a title and five pieces with their counts.
class CollectionPopupUI : public rt::Owner {
public:
    explicit CollectionPopupUI(std::shared_ptr<rt::MovieClip> clip);

    void activate(const std::string& collectionName);
    void deactivate();
    void setItemCount(int index, unsigned count);

    void showAnimation();
    void hideAnimation();
    void setShowAnimationCompleteHandler(std::function<void()> handler) { mOnShown = std::move(handler); }
    void setHideAnimationCompleteHandler(std::function<void()> handler) { mOnHidden = std::move(handler); }

    const std::shared_ptr<rt::MovieClip>& mc() const { return mClip; }
    std::shared_ptr<rt::MovieClip> getItemMC(int index) const;
    std::shared_ptr<rt::DisplayObject> getItemLocatorMC(int index) const; // where the picked piece flies

private:
    void onShown() { mOnShown(); }
    void onHidden() { mOnHidden(); }

    std::shared_ptr<rt::MovieClip> mClip;
    std::function<void()> mOnShown, mOnHidden;
};

} // namespace game
