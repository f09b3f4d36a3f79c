/*
 * Lays objects out one after another by a cursor that add moves on, with the coordinates kept as
 * "along" a line and "across" from line to line. sizeOf, put and move turn these into x and y, so
 * the rest of the arithmetic is shared by rows and columns. The cursor, the line size and the
 * counters carry over from one add to the next until clearAll resets them.
 */
#include "game/UIUtilities/LayoutManager.h"

#include <algorithm>

namespace game {

LayoutManager::LayoutManager(Layouts type, unsigned limiter, int xOffset, int yOffset)
    : mColumns(type == Layouts::LAYOUT_HORIZONTAL),
      mLimiter(std::max(1U, limiter)),
      mGap(mColumns ? Place{double(yOffset), double(xOffset)} : Place{double(xOffset), double(yOffset)})
{
}

LayoutManager::Place LayoutManager::sizeOf(const rt::DisplayObject& item) const
{
    return mColumns ? Place{item.height(), item.width()} : Place{item.width(), item.height()};
}

void LayoutManager::put(rt::DisplayObject& item, Place place) const
{
    mColumns ? item.setPosition(place.across, place.along) : item.setPosition(place.along, place.across);
}

void LayoutManager::move(rt::DisplayObject& item, double across) const
{
    mColumns ? item.setX(item.x() + across) : item.setY(item.y() + across);
}

void LayoutManager::clearAll()
{
    mContainer->removeChildren();
    mItemsCount = mLineCounter = 0;
    mCursor = {};
    mLineSize = 0;
}

// The object that starts a new line doesn't count for that line's size.
void LayoutManager::add(const std::shared_ptr<rt::DisplayObject>& item)
{
    const Place size = sizeOf(*item);
    // Rows with limiter 2, offsets 5 and 3 and objects of 20 by 10: the first goes to (0, 0), the
    // second to (25, 0), and the third starts a line at (0, 13).
    if (mLineCounter != 0 && mLineCounter % mLimiter == 0)
        mCursor = {0, mCursor.across + mLineSize + mGap.across};
    else
        mLineSize = std::max(mLineSize, size.across);
    put(*item, mCursor);
    mCursor.along += size.along + mGap.along;
    ++mLineCounter;
    ++mItemsCount;
    mContainer->addChild(item);
}

void LayoutManager::remove(const std::shared_ptr<rt::DisplayObject>& item)
{
    const int index = mContainer->getChildIndex(item.get());
    if (index < 0) return;
    mContainer->removeChild(item);
    if (mContainer->numChildren() == 0) return clearAll();
    // The cursor goes back by one line, as for one object per line: with objects of 10 and a gap
    // of 3 at 0, 13 and 26, taking out the second moves the third and the cursor to 13.
    mCursor.across -= mLineSize + mGap.across;
    --mLineCounter;
    --mItemsCount;
    for (int i = index; i < mContainer->numChildren(); ++i) {
        const auto later = mContainer->getChildAt(i);
        move(*later, -sizeOf(*later).across - mGap.across);
    }
}

void LayoutManager::refresh()
{
    double across = 0;
    for (const auto& item : mContainer->children()) {
        // The first object goes to the origin; the later ones keep their place along the line and
        // get just the running sum across.
        if (item == mContainer->children().front()) put(*item, {});
        mColumns ? item->setX(across) : item->setY(across);
        across += sizeOf(*item).across + mGap.across;
    }
}

void LayoutManager::shiftUp() { shift(1); }
void LayoutManager::shiftDown() { shift(-1); }

void LayoutManager::shift(double direction)
{
    if (mContainer->numChildren() == 0) return;
    const double gap = mColumns ? mGap.along : mGap.across; // the vertical one
    // In rows each object moves by its own height and the gap; in columns the objects stay and the
    // cursor alone moves.
    if (!mColumns)
        for (const auto& item : mContainer->children()) item->setY(item->y() + direction * (item->height() + gap));
    (mColumns ? mCursor.along : mCursor.across) += direction * (mContainer->children().back()->height() + gap);
}

} // namespace game
