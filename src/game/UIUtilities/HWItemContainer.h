#pragma once

#include "game/Renderer/HWDisplayObjectContainer.h"
#include "game/Renderer/HWDisplayObjectRefresh.h"
#include "runtime/events/Owner.h"

#include <functional>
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

    // What there is to be copied. It is asked for when the entry first comes near the screen.
    struct Content {
        std::shared_ptr<rt::MovieClip> mc;
        Buttons buttons;
    };
    using Source = std::function<Content()>;

    HWItemContainer(const rt::Rect& bounds, Source source);
    ~HWItemContainer() override;

    void refresh(Content content); // looks different by now
    // Serves content that looks like that before, without new copies. Null: there is none for now.
    void takeOver(Source source);
    void forceLoad();     // wherever it is, unless it is loaded
    void unloadFarAway(); // frees the copies, unless it is near the screen
    bool isLoaded() const { return mIsLoaded; }
    const std::shared_ptr<rt::MovieClip>& mc() const { return mContent.mc; } // null before it is asked for

    // Goes to the topmost button under the pointer.
    void handleMouseEvent(rt::MouseEvent& event);
    // What the clip would meet the pointer with, were it in view itself; null when that is nothing.
    const rt::DisplayObject* partAt(rt::Point stagePosition) const;

    double x() const override { return mBounds.x; }
    double y() const override { return mBounds.y; }
    double width() const override { return mBounds.width; }
    double height() const override { return mBounds.height; }
    void setX(double value) override { move({value, mBounds.y}); }
    void setY(double value) override { move({mBounds.x, value}); }

    void render() override;
    void dispose() override; // for good

private:
    void fetchContent();
    void serve(Content content);
    bool isNearScreen() const;
    void move(rt::Point corner);
    void load();
    void freeCopies();
    std::shared_ptr<HWButton> copyOf(const KVNButton& button);

    Source mSource; // null once it has been asked
    Content mContent;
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
