#pragma once

#include "game/Renderer/HWDisplayObjectContainer.h"
#include "game/Renderer/HWDisplayObjectRefresh.h"
#include "runtime/events/Owner.h"

#include <memory>
#include <vector>

namespace rt {
class MouseEvent;
class MovieClip;
} // namespace rt

namespace game {

class HWButton;
class KVNButton;

// One entry of a list on the GPU: a copy of its clip and of each visible button. The copies are
// made when the entry comes near the screen.
class HWItemContainer : public IDisplayObject, public rt::Owner {
public:
    static constexpr double LOAD_TIMER = 100; // ms
    using Buttons = std::vector<std::shared_ptr<KVNButton>>;

    HWItemContainer(std::shared_ptr<rt::MovieClip> mc, Buttons buttons);
    ~HWItemContainer() override;

    // Copies what the clip and the buttons look like now, or remembers them for later when the
    // entry is far away.
    void refresh(std::shared_ptr<rt::MovieClip> mc, Buttons buttons);
    // Serves a new clip and buttons that look like those before, without new copies.
    void takeOver(std::shared_ptr<rt::MovieClip> mc, Buttons buttons);
    void forceLoad();     // wherever it is, unless it is loaded
    void unloadFarAway(); // frees the copies, unless it is near the screen
    bool isLoaded() const { return mIsLoaded; }

    // Goes to the topmost button under the pointer.
    void handleMouseEvent(rt::MouseEvent& event);

    double x() const override { return mBounds.x; }
    double y() const override { return mBounds.y; }
    double width() const override { return mBounds.width; }
    double height() const override { return mBounds.height; }
    void setX(double value) override { move({value, mBounds.y}); }
    void setY(double value) override { move({mBounds.x, value}); }

    void render() override;
    void dispose() override; // for good

private:
    bool isNearScreen() const;
    void move(rt::Point corner);
    void load();
    void freeCopies();
    std::shared_ptr<HWButton> copyOf(const KVNButton& button);

    std::shared_ptr<rt::MovieClip> mUIComponent;
    Buttons mButtonsToLoad;
    std::unique_ptr<HWDisplayObjectContainer> mButtons;
    std::unique_ptr<HWDisplayObjectRefresh> mMainBackground;
    bool mIsMainBackgroundIsButton = false;
    rt::Rect mBounds;
    rt::Rect mVisibleBounds; // near the screen
    rt::Point mParentScale{1, 1};
    bool mIsLoaded = false;
    bool mIsLoadDue = false; // soon
    bool mDisposed = false;
};

} // namespace game
