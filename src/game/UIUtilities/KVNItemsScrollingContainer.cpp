/*
 * Draws a scrolling list on the GPU while the entries' own clips stay hidden. activate() lays out
 * a copy for each item, then waits for the stage before setUp() places the copies, takes the
 * pointer and starts the drag controller. onPointer() feeds events to that controller and to the
 * entry under the pointer; the controller answers through onDrag(), which moves the copies.
 * mDisplayedInventory tells that a list is filled, mActivated that it is also set up; methods test
 * one or the other, since timers and callbacks can arrive before or after.
 */
#include "game/UIUtilities/KVNItemsScrollingContainer.h"

#include "game/Events/ListPressedEvent.h"
#include "game/Renderer/HWBackgroundReplacer.h"
#include "game/Renderer/HWConfiguration.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/UIUtilities/HWItemContainer.h"
#include "game/UIUtilities/KVNScreenClickableArea.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/GlobalEvents.h"
#include "game/utils/KVNUtils.h"
#include "runtime/Runtime.h"

#include <algorithm>
#include <cmath>

namespace game {

using rt::MouseEvent;

namespace {

constexpr double LOAD_AHEAD_DELAY = 300;   // ms
constexpr double LATE_CONTENT_DELAY = 300; // ms
constexpr double FAST = 20;                // pixels a frame
constexpr double RESTING = 150;            // ms that a finger takes at most to begin to push

} // namespace

KVNItemsScrollingContainer::KVNItemsScrollingContainer()
    : mLoadItemsTimer(*rt::runtime().loop, LOAD_AHEAD_DELAY, 1), mPressTimer(*rt::runtime().loop, RESTING, 1)
{
    mLoadItemsTimer.onTick(this, [this] { loadAhead(); });
}

KVNItemsScrollingContainer::~KVNItemsScrollingContainer() = default;

void KVNItemsScrollingContainer::activate(std::shared_ptr<rt::Sprite> container, Items items, ItemClass itemClass,
                                          const std::optional<ItemObject>& selectedItem, bool isHorizontalScroll,
                                          int itemsInRow)
{
    begin(std::move(container), std::move(items), std::move(itemClass));
    mIsHorizontalScroll = isHorizontalScroll;
    mItemsInRow = std::max(itemsInRow, 1);
    mItemInventory = mContainerMC->find<rt::Sprite>("scrollItemInventory");
    if (auto panel = mContainerMC->find("background3D")) mBackgroundMC = std::move(panel);
    mItemInventory->removeChildren();
    // An empty list stays unfilled and inactive, so the methods that test for either state leave
    // it alone.
    if (mItemsList.empty()) return;

    // The size is measured once and kept for later lists, so all entries are laid out as if they
    // were as large as the first one measured.
    if (mItemWidth == 0) measureItem();
    mItemInventory->setVisible(true);
    fill();
    // The stage may come only after this list was ended or filled anew. The captured number then
    // differs from mFillings, or mDisplayedInventory is gone, and the late call does nothing.
    Utilities::actionOnAddedToStage(*mItemInventory, this, [this, selectedItem, filling = mFillings] {
        if (filling == mFillings && mDisplayedInventory && mItemInventory->stage()) setUp(selectedItem);
    });
}

// Activates a throwaway entry with the first item, just for its size. A "sizeRef" clip within it
// takes precedence over the whole clip, whose bounds may include more than the cell. The result is
// in screen pixels, as the inventory's total scale is multiplied in.
void KVNItemsScrollingContainer::measureItem()
{
    const Entry sample = mItemClass();
    sample->activate(mItemsList.front(), nullptr, nullptr);
    const auto clip = sample->mc();
    const auto reference = clip->find("sizeRef");
    const rt::DisplayObject& measured = reference ? *reference : *clip;
    const rt::Point scale = KVNUtils::findTotalScale(mItemInventory.get());
    mItemWidth = measured.width() * scale.x;
    mItemHeight = measured.height() * scale.y;
    sample->deactivate();
}

void KVNItemsScrollingContainer::fill()
{
    const int count = static_cast<int>(mItemsList.size());
    ++mFillings;
    mDisplayedInventory = std::make_unique<HWDisplayObjectContainer>();
    for (int i = 0; i < count; ++i) {
        const int line = i / mItemsInRow, place = i % mItemsInRow;
        const Vector2D cell{std::trunc((mIsHorizontalScroll ? line : place) * mItemWidth),
                            std::trunc((mIsHorizontalScroll ? place : line) * mItemHeight)};
        mDisplayedInventory->add(copyFor(mItemsList[static_cast<std::size_t>(i)], cell));
    }
    const double lines = static_cast<double>(count) / mItemsInRow;
    mSize = mIsHorizontalScroll ? Vector2D{lines * mItemWidth, mItemsInRow * mItemHeight}
                                : Vector2D{mItemsInRow * mItemWidth, lines * mItemHeight};
}

KVNItemsScrollingContainer::Copy KVNItemsScrollingContainer::copyFor(const ItemObject& item, Vector2D cell)
{
    // The copy gets a way to make its entry, not the entry itself. Item and cell are captured by
    // value because the call can come after this function has returned.
    const auto source = [this, item, cell] { return makeEntry(item, cell); };
    // An id seen for the first time leaves an empty pointer here. Ids must differ within a list:
    // two items with the same id would share one copy, which ends up in the later cell.
    Copy& copy = mCachedDisplayObjects[item.itemId()];
    if (copy) {
        copy->takeOver(source);
    } else {
        copy = std::make_shared<HWItemContainer>(rt::Rect{cell.x, cell.y, mItemWidth, mItemHeight}, source);
        if (!mDynamicLoading) copy->forceLoad();
    }
    // A cached copy needs this too, as its item may have had another place in the previous list.
    copy->setX(cell.x);
    copy->setY(cell.y);
    return copy;
}

HWItemContainer::Content KVNItemsScrollingContainer::makeEntry(const ItemObject& item, Vector2D cell)
{
    // mActiveItemsList owns the entry from here on, and clearAll() ends it.
    IItemsContainerItem& entry = *mActiveItemsList.emplace_back(mItemClass());
    // clearAll() lets entries live on for a moment, possibly longer than this container, so the
    // callback checks `alive` before it touches any member.
    entry.activate(item, nullptr, [this, alive = life()](IItemsContainerItem& changed) {
        if (!alive.expired()) onLateContent(changed.itemData().itemId());
    });
    entry.mc()->setScale(1); // of its own: the window has one
    const rt::Point scale = KVNUtils::findTotalScale(mItemInventory.get());
    // The cell is in screen pixels, but the clip is placed within a scaled parent: at a scale of
    // 0.5 a cell at 120 becomes 240.
    entry.mc()->setPosition(cell.x / scale.x, cell.y / scale.y);
    mItemInventory->addChild(entry.mc()); // the copy takes its scale from there
    return {entry.mc(), entry.buttons()};
}

void KVNItemsScrollingContainer::setUp(const std::optional<ItemObject>& selectedItem)
{
    // The clips stay in the tree for their scale; what the user sees are the copies.
    mItemInventory->setVisible(false);
    const rt::Point start = mItemInventory->localToGlobal({});
    mScreenStartLocation = Vector2D::fromPoint(start);
    mDisplayedInventory->setX(start.x);
    mDisplayedInventory->setY(start.y);

    // Reaches from the list's start to the screen's edges. Across the scrolling direction the
    // background's extent replaces it, or that of the entries where there is no background, which
    // is why the background is activated before the area is settled.
    rt::Rect area{start.x, start.y, HWConfiguration::screenWidth() - start.x,
                  HWConfiguration::screenHeight() - start.y};
    if (mBackgroundMC && mBackgroundMC->stage()) {
        if (!mBackground)
            mBackground = std::make_unique<HWBackgroundReplacer>(mBackgroundMC, mLayer + 1, mAutoScaleBackground);
        mBackground->activate();
    }
    if (mIsHorizontalScroll) {
        area.y = mBackground ? mBackground->y() : start.y;
        area.height = mBackground ? mBackground->height() : mItemHeight * mItemsInRow;
    } else {
        area.x = mBackground ? mBackground->x() : start.x;
        area.width = mBackground ? mBackground->width() : mItemWidth * mItemsInRow;
        // Above the container are other buttons, or the room.
        const double top = mContainerMC->localToGlobal({}).y;
        mDisplayedInventory->setOpening(
            {0, top, HWConfiguration::screenWidth(), HWConfiguration::screenHeight() - top});
    }
    HardwareRoomDisplay::instance()->ScreenObjects().addObjectToLayer(mDisplayedInventory.get(), mLayer);
    mScrollableArea = std::make_unique<KVNScreenClickableArea>(area);
    capturePointer();

    // Sets mIsShort and mLeastOffset, which the next two calls pass on to the drag controller.
    limitScrolling(mIsHorizontalScroll ? area.width : area.height);
    mDragController.setDragEnable(mExternalDragEnabled && !mIsShort);
    mDragController.activate(
        mIsHorizontalScroll, !mIsHorizontalScroll,
        [this](double x, double y, double speedX, double speedY) { onDrag(x, y, speedX, speedY); },
        mIsHorizontalScroll ? Vector2D{mLeastOffset, 0} : Vector2D{0, mLeastOffset});

    mActivated = true;
    mIsInView = true;
    ModalDialogsManager::addEventListener(ModalDialogEvents::TOP_MODAL_DIALOG_CHANGED, this,
                                          &KVNItemsScrollingContainer::followWindow);
    // Has to follow the controller's activate(), which puts the position back to 0.
    if (selectedItem) gotoItemPage(*selectedItem);
    mLoadItemsTimer.restart();
}

void KVNItemsScrollingContainer::limitScrolling(double shownLength)
{
    const int count = static_cast<int>(mItemsList.size()), lines = (count + mItemsInRow - 1) / mItemsInRow;
    const double lineLength = mIsHorizontalScroll ? mItemWidth : mItemHeight;
    // Being short takes both few entries and enough room. A longer list that happens to fit can
    // still be pulled by the spring length.
    mIsShort = count < mMinimuItemsForScroll && lines * lineLength <= shownLength;
    // One empty column shows at the end of a row that is full.
    const int shownLines = mIsHorizontalScroll ? count / mItemsInRow + 1 : lines;
    // Rows of 2 with columns 100 wide: 10 entries count as 6 columns, 9 entries as 5. In a length
    // of 450 the least offset is then -150 or -50.
    mLeastOffset = mIsShort ? 0 : std::min(0.0, shownLength - shownLines * lineLength);
}

void KVNItemsScrollingContainer::capturePointer()
{
    mScrollableArea->activate(mContainerMC);
    for (const char* type : KVNScreenClickable::POINTER_EVENTS)
        mScrollableArea->addEventListener(type, this, &KVNItemsScrollingContainer::onPointer);
}

// Also ends a list that was filled but never reached the stage; only the parts made by setUp()
// depend on mActivated. A second call returns at once.
void KVNItemsScrollingContainer::deactivate()
{
    if (!mDisplayedInventory) return;
    mPressTimer.stop();
    mDisplayedInventory.reset(); // leaves its layer
    if (mActivated) {
        mActivated = false;
        mScrollableArea->deactivate();
        if (mBackground) mBackground->deactivate();
        mDragController.deactivate();
    }
    mItemInventory->removeChildren();
    // With the cache on, the copies stay for the next activate(). They lose only their source,
    // which would make entries for a list that has ended.
    for (const auto& [itemId, copy] : mCachedDisplayObjects) mCacheEnable ? copy->takeOver(nullptr) : copy->dispose();
    if (!mCacheEnable) mCachedDisplayObjects.clear();
    clearAll();
}

void KVNItemsScrollingContainer::dispose()
{
    // Does nothing for a list that was already deactivated, so the copies kept by the cache still
    // have to be disposed of below.
    deactivate();
    for (const auto& [itemId, copy] : mCachedDisplayObjects) copy->dispose();
    mCachedDisplayObjects.clear();
    if (mBackground) mBackground->dispose();
    mBackground.reset();
}

void KVNItemsScrollingContainer::forceDragEnable(bool enabled)
{
    // Kept apart from mIsShort, so that the next setUp() can combine the owner's wish with the
    // length of the new list.
    mExternalDragEnabled = enabled;
    mDragController.setDragEnable(enabled && !mIsShort);
}

void KVNItemsScrollingContainer::followWindow()
{
    // The event tells of any change of the top dialog. Only a change in this window's own
    // visibility counts, and mIsInView is flipped in the same step so that it isn't handled twice.
    if (mActivated && mIsInView != KVNUtils::isInView(mContainerMC.get())) isRenderEnabled(mIsInView = !mIsInView);
}

// Pauses or resumes the pointer and the drawing. Entries, copies and scroll position stay as they
// are.
void KVNItemsScrollingContainer::isRenderEnabled(bool enabled)
{
    if (!mActivated) return;
    mPressTimer.stop();
    if (enabled)
        capturePointer();
    else
        mScrollableArea->deactivate();
    mDisplayedInventory->setRenderEnabled(enabled);
    if (mBackground && mBackground->backroundHW()) mBackground->backroundHW()->setRenderEnabled(enabled);
}

void KVNItemsScrollingContainer::gotoItemPage(const ItemObject& item)
{
    if (!mDisplayedInventory) return;
    const int line = getItemIndex(item) / mItemsInRow;
    const double offset = std::max(mLeastOffset, -line * (mIsHorizontalScroll ? mItemWidth : mItemHeight));
    // Leads to onDrag(), which moves mDisplayedInventory. entriesAhead() reads that position, so
    // it must be asked afterwards.
    mDragController.updatePosition(mIsHorizontalScroll ? offset : 0, mIsHorizontalScroll ? 0 : offset);
    // What is in view now isn't left to load by and by.
    const int count = static_cast<int>(mItemsList.size()), shownTo = entriesAhead().first;
    for (int i = line * mItemsInRow; i <= shownTo && i < count; ++i) copyAt(i)->forceLoad();
}

void KVNItemsScrollingContainer::resetPosition()
{
    if (!mItemsList.empty()) mDragController.resetPosition();
}

void KVNItemsScrollingContainer::onDrag(double x, double y, double speedX, double speedY)
{
    if (!mDisplayedInventory) return;
    GlobalEvents::dispatchEvent(ListPressedEvent());
    mDisplayedInventory->setX(mScreenStartLocation.x + x);
    mDisplayedInventory->setY(mScreenStartLocation.y + y);
    if (!mDynamicLoading) return;
    // Springing back and jumps report a speed of 0, so only a quick finger starts the timer.
    if (std::abs(speedX) > FAST || std::abs(speedY) > FAST) mLoadItemsTimer.start();
    unloadFarAway();
}

std::pair<int, int> KVNItemsScrollingContainer::entriesAhead() const
{
    const double toEdge = mIsHorizontalScroll
                              ? (HWConfiguration::screenWidth() - mDisplayedInventory->x()) / mItemWidth
                              : (HWConfiguration::screenHeight() - mDisplayedInventory->y()) / mItemHeight;
    // The last entry of the line at the screen's far edge. On a screen 1000 wide, with the list at
    // -350, columns of 100 and rows of 2, toEdge is 13.5; column 13 is cut by the edge and its
    // last entry is 27. Near the end of the list this can lie beyond the last entry, so callers
    // check their index or get an empty range.
    const int first = static_cast<int>(toEdge) * mItemsInRow + mItemsInRow - 1;
    return {first, std::min(first + mMinimuItemsForScroll * mItemsInRow, static_cast<int>(mItemsList.size()) - 1)};
}

void KVNItemsScrollingContainer::loadAhead()
{
    if (!mDisplayedInventory) return;
    const auto [first, end] = entriesAhead();
    for (int i = std::max(first, 0); i < end; ++i) copyAt(i)->forceLoad();
}

// A long list keeps only what the next moves can show.
void KVNItemsScrollingContainer::unloadFarAway()
{
    const auto [first, end] = entriesAhead();
    for (int i = 0; i < static_cast<int>(mItemsList.size()); ++i)
        if (i < first || i >= end) copyAt(i)->unloadFarAway();
}

// Relies on fill() adding the copies in the order of mItemsList, and nothing but copies, which
// makes the cast valid. An index outside the list gives null, so callers can pass on what
// indexAt() returns.
KVNItemsScrollingContainer::Copy KVNItemsScrollingContainer::copyAt(int index) const
{
    if (!mDisplayedInventory || index < 0 || index >= static_cast<int>(mDisplayedInventory->objects().size()))
        return nullptr;
    return std::static_pointer_cast<HWItemContainer>(
        mDisplayedInventory->objects()[static_cast<std::size_t>(index)].originalObject);
}

int KVNItemsScrollingContainer::indexAt(rt::Point place) const
{
    // Rounds down rather than toward 0, or a point just before the list would fall into its first
    // column.
    const int column = static_cast<int>(std::floor((place.x - mDisplayedInventory->x()) / mItemWidth));
    const int row = static_cast<int>(std::floor((place.y - mDisplayedInventory->y()) / mItemHeight));
    return mIsHorizontalScroll ? column * mItemsInRow + row : column + row * mItemsInRow;
}

void KVNItemsScrollingContainer::showTooltip(rt::Point place, bool isTap) const
{
    const Copy copy = copyAt(indexAt(place));
    const rt::DisplayObject* part = copy ? copy->partAt(place) : nullptr;
    // Who taps a button within the entry wants to see what it does.
    for (const auto* node = part; isTap && node && node != copy->mc().get(); node = node->parent())
        if (node->buttonMode) part = nullptr;
    // Sent without a part as well, when the tap hit a button or there is no entry at that place.
    GlobalEvents::dispatchEvent(ListPressedEvent(part));
}

// A tap shows the tooltip, and so does a finger that rests: it wouldn't do to have one flash up with every push.
void KVNItemsScrollingContainer::followPress(const MouseEvent& event)
{
    const rt::Point place{event.stageX, event.stageY};
    mPressTimer.stop(); // moved, or lifted
    if (event.type() == MouseEvent::CLICK) showTooltip(place, true);
    if (event.type() != MouseEvent::MOUSE_DOWN) return;
    // Uses the place where the finger went down. Any further pointer event stops the timer, so
    // this runs only for a finger that stays still for the whole of RESTING.
    mPressTimer.onTick(this, [this, place] { showTooltip(place, false); });
    mPressTimer.restart();
}

void KVNItemsScrollingContainer::onPointer(MouseEvent& event)
{
    // The drag and the tooltip come before the entries get the event, because an entry's handler
    // may end the list and with it the state that both use.
    mDragController.handleMouseEvent(event);
    followPress(event);
    const auto pass = [&](const Copy& copy, const char* type) {
        MouseEvent made(type, {event.stageX, event.stageY}, event.buttonDown);
        made.localX = event.localX;
        made.localY = event.localY;
        copy->handleMouseEvent(made);
    };
    if (const Copy last = copyAt(mLastMouseItemEvent)) pass(last, MouseEvent::MOUSE_OUT);

    const int index = indexAt({event.stageX, event.stageY});
    // This reference of its own keeps the copy alive while its handler runs, even if the list is
    // dropped meanwhile.
    const Copy copy = copyAt(index);
    if (!copy) return;
    if (index != mLastMouseItemEvent) {
        mLastMouseItemEvent = index;
        pass(copy, MouseEvent::MOUSE_OVER);
    }
    copy->handleMouseEvent(event); // may end the list
}

void KVNItemsScrollingContainer::onLateContent(const std::string& itemId)
{
    // The list may be ended or filled again during the delay, so only the id is kept. Copy and
    // entry are then looked up anew, and both must be there: a cached copy can remain when its
    // entry is gone.
    rt::runtime().loop->after(LATE_CONTENT_DELAY, this, [this, itemId] {
        const auto copy = mCachedDisplayObjects.find(itemId);
        const auto entry =
            std::ranges::find(mActiveItemsList, itemId, [](const Entry& each) { return each->itemData().itemId(); });
        if (copy != mCachedDisplayObjects.end() && entry != mActiveItemsList.end())
            copy->second->refresh({(*entry)->mc(), (*entry)->buttons()});
    });
}

} // namespace game
