#pragma once

#include "game/UIUtilities/Layouts.h"
#include "runtime/display/DisplayObjectContainer.h"

#include <memory>

namespace game {

// Places objects in lines, inside a clip of its own.
class LayoutManager {
public:
    // `limiter`: objects in a line. Of one line of different sizes, `refresh` makes an even one.
    explicit LayoutManager(Layouts type, unsigned limiter = 1, int xOffset = 0, int yOffset = 0);

    void activate() { mLineSize = 0; }
    void deactivate() { clearAll(); }
    void clearAll();

    void add(const std::shared_ptr<rt::DisplayObject>& item);
    void remove(const std::shared_ptr<rt::DisplayObject>& item);
    void refresh(); // all in one line, each next to the one before
    void shiftUp(); // makes room for one object at the start
    void shiftDown();

    unsigned itemsCount() const { return mItemsCount; }
    const std::shared_ptr<rt::Sprite>& mc() const { return mContainer; }

private:
    // Along a line, and from line to line.
    struct Place {
        double along = 0;
        double across = 0;
    };
    Place sizeOf(const rt::DisplayObject& item) const;
    void put(rt::DisplayObject& item, Place place) const;
    void move(rt::DisplayObject& item, double across) const;
    void shift(double direction);

    std::shared_ptr<rt::Sprite> mContainer = std::make_shared<rt::Sprite>();
    bool mColumns;
    unsigned mLimiter;
    Place mGap;
    Place mCursor;
    double mLineSize = 0;
    unsigned mItemsCount = 0;
    unsigned mLineCounter = 0; // objects placed since the last reset
};

} // namespace game
