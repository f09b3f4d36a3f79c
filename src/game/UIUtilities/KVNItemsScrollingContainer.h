#pragma once

#include "game/Renderer/HWDisplayObjectContainer.h"
#include "game/UIUtilities/HWItemContainer.h"
#include "game/UIUtilities/KVNDragController.h"
#include "game/UIUtilities/KVNItemsContainer.h"
#include "runtime/loop/Loop.h"

#include <map>

namespace game {

class HWBackgroundReplacer;
class KVNScreenClickableArea;

// A list that is scrolled with the finger, drawn on the GPU: copies of the entries' clips, made
// when they come near the screen, over a copy of the panel behind them. It reaches to the right
// or the lower edge of the screen; nothing shows above the container. The container has the child
// "scrollItemInventory", and may have "background3D"; a clip "sizeRef" in the entries tells their size.
class KVNItemsScrollingContainer : public KVNItemsContainer {
public:
    KVNItemsScrollingContainer();
    ~KVNItemsScrollingContainer() override;

    // --- before activation
    void setLayer(int layer) { mLayer = layer; }            // of the screen; the panel goes one behind
    void setCacheEnable(bool keep) { mCacheEnable = keep; } // copies, from one activation to the next
    void setDynamicLoading(bool lazy) { mDynamicLoading = lazy; }
    int minimuItemsForScroll() const { return mMinimuItemsForScroll; }
    void setMinimuItemsForScroll(int count) { mMinimuItemsForScroll = count; }
    void setBackground(std::shared_ptr<rt::DisplayObject> panel) { mBackgroundMC = std::move(panel); }
    void setAutoScaleBackground(bool scale) { mAutoScaleBackground = scale; }

    // Starts once the container is on the stage, scrolled to the selected item. `itemsInRow`:
    // entries side by side across the direction of scrolling.
    void activate(std::shared_ptr<rt::Sprite> container, Items items, ItemClass itemClass,
                  const std::optional<ItemObject>& selectedItem = {}, bool isHorizontalScroll = true,
                  int itemsInRow = 1);
    void deactivate() override;
    void dispose(); // also frees what is kept for the next activation

    // A list of fewer entries than the minimum that all fit is never dragged.
    void forceDragEnable(bool enabled);
    // The list does this itself while another window hides its own.
    void isRenderEnabled(bool enabled);

    void gotoItemPage(const ItemObject& item) override;
    void resetPosition();
    double width() const { return mSize.x; }
    double height() const { return mSize.y; }

private:
    using Copy = std::shared_ptr<HWItemContainer>;

    void measureItem();
    void fill();
    Copy copyFor(const ItemObject& item, Vector2D cell);
    HWItemContainer::Content makeEntry(const ItemObject& item, Vector2D cell);
    void setUp(const std::optional<ItemObject>& selectedItem);
    void limitScrolling(double shownLength);
    void capturePointer();
    void followWindow();
    void onDrag(double x, double y, double speedX, double speedY);
    void onPointer(rt::MouseEvent& event);
    void followPress(const rt::MouseEvent& event);
    void showTooltip(rt::Point place, bool isTap) const;
    int indexAt(rt::Point place) const; // on the stage
    void onLateContent(const std::string& itemId);
    Copy copyAt(int index) const;             // null outside
    std::pair<int, int> entriesAhead() const; // first, and the one after the last
    void loadAhead();
    void unloadFarAway();

    bool mIsHorizontalScroll = true;
    int mItemsInRow = 1;
    int mMinimuItemsForScroll = 5;
    int mLayer = 0;
    bool mExternalDragEnabled = true;
    bool mIsShort = false;   // nothing to be dragged into view
    double mLeastOffset = 0; // with the end of the list in view
    bool mIsInView = true;
    bool mCacheEnable = false;
    bool mDynamicLoading = true;
    bool mAutoScaleBackground = false;

    double mItemWidth = 0, mItemHeight = 0; // on the screen
    Vector2D mSize;
    Vector2D mScreenStartLocation;
    int mFillings = 0; // what waits for an earlier one is over

    std::unique_ptr<HWDisplayObjectContainer> mDisplayedInventory;
    std::map<std::string, Copy, std::less<>> mCachedDisplayObjects; // by item id
    std::shared_ptr<rt::DisplayObject> mBackgroundMC;
    std::unique_ptr<HWBackgroundReplacer> mBackground;
    std::unique_ptr<KVNScreenClickableArea> mScrollableArea;
    KVNDragController mDragController;
    int mLastMouseItemEvent = -1; // the entry under the pointer
    rt::Timer mLoadItemsTimer;
    rt::Timer mPressTimer;
};

} // namespace game
