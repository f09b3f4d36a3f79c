/*
 * Holds one dropped piece: its clip, its picture and, where the room display exists, a copy of the
 * clip that is drawn there in its place. The copy is made once the picture is complete, follows
 * the clip every frame and hides it meanwhile. Collecting the piece or taking its clip off the
 * stage drops the copy and shows the clip again.
 */
#include "game/Components/LootComp/LootPiece.h"

#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Items/Data/ItemData.h"
#include "game/Components/IconLoaderComp/IconData.h"
#include "game/Renderer/HWToolTip.h"
#include "game/utils/Download/DownloadManager.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/display/Bitmap.h"

#include <algorithm>

namespace game {
namespace {

// Added to the picture's own scale, not multiplied: 1 becomes 1.35 before the device's factor.
constexpr double PICTURE_GROWTH = 0.35;
constexpr double THUMBNAIL_SIZE = 75; // of buildings and clothes
constexpr double TOUCH_AREA_SCALE = 1.3;
constexpr rt::Point COPY_MARGIN{20, 10}; // for what is drawn left of and above the clip's bounds

// Thumbnails come in several sizes, and have their origin in the corner.
void centre(rt::DisplayObject& thumbnail)
{
    if (auto* bitmap = dynamic_cast<rt::Bitmap*>(&thumbnail)) bitmap->smoothing = true;
    const double longer = std::max(thumbnail.width(), thumbnail.height());
    // Fits the longer side: at a device factor of 2, a 150 by 100 picture gets 75 * 2 / 150 = 1.
    // The lower limit of 1 avoids a division by zero for an empty picture.
    thumbnail.setScale(THUMBNAIL_SIZE * ConfigurationManager::deviceScaleFactor() / std::max(1.0, longer));
    // Must follow the scaling, since it uses the scaled size.
    thumbnail.setPosition(-thumbnail.width() / 2, -thumbnail.height() / 2);
}

} // namespace

LootPiece::LootPiece(std::string itemId, int count, bool isAutoAward, Drawn drawn)
    : mItemId(std::move(itemId)),
      mCount(count),
      mIsAutoAward(isAutoAward),
      mDrawn(drawn),
      mClip(Symbols::getSymbol("RewardsSymbol"))
{
    mClip->setScale(1); // it has the room's
    // Scripts and animations read the name.
    mClip->name = mItemId + ":" + std::to_string(mCount) + ":" + (mIsAutoAward ? "true" : "false");
    // The copy isn't a child of the clip, so it wouldn't vanish with it.
    mClip->addEventListener("removedFromStage", this, &LootPiece::dropCopy);
}

LootPiece::~LootPiece() = default;

std::shared_ptr<rt::DisplayObjectContainer> LootPiece::picture() const
{
    return mClip->find<rt::DisplayObjectContainer>("imageContainer.imageSize");
}

void LootPiece::showSpecialItem()
{
    picture()->find<rt::MovieClip>("itemIcon")->gotoAndStop(mItemId);
    makeCopy();
}

void LootPiece::loadPicture(const ItemData& item)
{
    picture()->removeChildren();
    const IconData icon(&item);
    // The icon is gone by the time the file arrives, so the callback takes its flag by value.
    DownloadManager::instance()->loadCdnFile(
        icon.path, this, [this, isThumbnail = icon.centred](const Content& content) {
            const auto image = content.display();
            if (!image) return;
            if (isThumbnail)
                centre(*image);
            else
                image->setScale((image->scaleX() + PICTURE_GROWTH) * ConfigurationManager::deviceScaleFactor());
            picture()->addChild(image);
            // Waits for the picture because the copy is made from the clip as it looks now.
            makeCopy();
        });
}

void LootPiece::addTouchArea()
{
    // Measures the innermost first child, or assumes 100 by 100 when there is none. That gives an
    // area of 130 by 130, from -65 to 65 across and from -130 up to the clip's origin.
    std::shared_ptr<rt::DisplayObject> image = picture()->getChildAt(0);
    while (image && !image->children().empty()) image = image->children().front();
    const double width = (image ? image->width() : 100) * TOUCH_AREA_SCALE;
    const double height = (image ? image->height() : 100) * TOUCH_AREA_SCALE;
    auto area = std::make_shared<rt::Shape>();
    area->drawRect({-width / 2, -height, width, height}, 0, 0.01);
    mClip->addChild(area);
}

void LootPiece::makeCopy()
{
    if (mDrawn == Drawn::byInterface || !HardwareRoomDisplay::instance()) return;
    // A picture can arrive after the piece was collected or removed; a copy made then would hide a
    // clip that is already flying off.
    if (mIsCollected || !mClip->stage()) return;
    const rt::Rect bounds = mClip->localBounds();
    // Moves the drawing into the copy's positive range: bounds of 100 by 60 shift it by 50 + 20
    // and 60 + 10.
    mCopy = std::make_unique<HWToolTip>(
        *mClip, HardwareRoomDisplay::LAYER_LOOT,
        rt::Matrix2D::translation(bounds.width / 2 + COPY_MARGIN.x, bounds.height + COPY_MARGIN.y));
    mClip->setVisible(false);
    moveCopy();
    GlobalEvents::addEventListener("enterFrame", this, &LootPiece::moveCopy);
}

void LootPiece::moveCopy()
{
    // Puts the middle of the copy's lower edge on the clip's position: for a clip at (300, 200)
    // and a copy of 140 by 80 that is (230, 120).
    if (mCopy) mCopy->setPos(mClip->x() - mCopy->width() / 2.0, mClip->y() - mCopy->height());
}

void LootPiece::collect()
{
    mIsCollected = true;
    dropCopy();
}

void LootPiece::dropCopy()
{
    // Both collect() and the removal from the stage come here, so the second call finds nothing
    // left to do.
    if (!mCopy) return;
    GlobalEvents::removeEventListener("enterFrame", this, &LootPiece::moveCopy);
    mCopy.reset();
    mClip->setVisible(true);
}

} // namespace game
