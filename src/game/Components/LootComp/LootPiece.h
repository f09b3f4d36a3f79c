#pragma once

#include "runtime/display/MovieClip.h"

#include <memory>
#include <string>

namespace game {

class HWToolTip;
class ItemData;

// One piece of dropped loot on the overlay of a room.
class LootPiece : public rt::Owner {
public:
    enum class Drawn { byInterface, byRenderer }; // a clip, or a copy of it that costs less

    LootPiece(std::string itemId, int count, bool isAutoAward, Drawn drawn);
    ~LootPiece() override;

    const std::shared_ptr<rt::MovieClip>& clip() const { return mClip; }
    const std::string& itemId() const { return mItemId; }
    int count() const { return mCount; }
    bool isAutoAward() const { return mIsAutoAward; }

    // Once the clip is on the overlay:
    void showSpecialItem();
    void loadPicture(const ItemData& item);
    void addTouchArea();

    // The clip is for others to animate from now on.
    void collect();
    bool isCollected() const { return mIsCollected; }

private:
    std::shared_ptr<rt::DisplayObjectContainer> picture() const;
    void makeCopy();
    void moveCopy();
    void dropCopy();

    std::string mItemId;
    int mCount;
    bool mIsAutoAward;
    bool mIsCollected = false;
    Drawn mDrawn;
    std::shared_ptr<rt::MovieClip> mClip;
    std::unique_ptr<HWToolTip> mCopy;
};

} // namespace game
