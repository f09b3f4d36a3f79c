/*
 * Starts and ends a room object and turns its loaded clip into geometry. init() keeps the
 * description and callback and may begin loading; when the art is in, internalyHandleAssetLoaded()
 * takes mirroring, drawing offset and tile counts from the clip, and the position getters build on
 * that offset. fireLoadComplete() then reports to the owner, once per load. terminate() gives back
 * the shared picture and drops the description, after which late downloads are ignored.
 */
#include "game/Renderer/TileBasedRoomDisplay/DynamicPlacementObject.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/RoomDownloader/RoomFiles.h"
#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/Renderer/TileBasedRoomDisplay/RenderData.h"
#include "game/Renderer/TileBasedRoomDisplay/SpriteSheetAnimation.h"
#include "game/utils/Download/Content.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/MovieClip.h"

#include <algorithm>
#include <cmath>

namespace game {
namespace {

// Objects that face south show the eastern art mirrored.
bool isMirrored(const DynamicPlacementObjectDesc& desc, const std::string& clipUrl)
{
    return desc.dir == "s" && clipUrl.find("_e" + std::string(CLIP_EXTENSION)) != std::string::npos;
}

// The footprint has a marker for each tile covered. The first one in the top row stands for the
// tile of the object's origin.
std::shared_ptr<rt::DisplayObject> originMarker(const rt::Sprite& footprint)
{
    // The bound is exclusive and works on both sides of zero: a marker at y -14 is in the top row,
    // one at 15 isn't.
    constexpr double TOP_ROW = 15;
    const auto& markers = footprint.children();
    const auto found =
        std::ranges::find_if(markers, [](const auto& marker) { return std::abs(marker->y()) < TOP_ROW; });
    return found == markers.end() ? nullptr : *found;
}

} // namespace

DynamicPlacementObject::DynamicPlacementObject(std::string id) : DynamicPlacementObjectBase(std::move(id)) {}

// After terminate() the source address is already empty, so the shared picture isn't given back
// twice.
DynamicPlacementObject::~DynamicPlacementObject() { releaseAsset(); }

bool DynamicPlacementObject::checkIsAnimation(const rt::MovieClip* clip) { return clip && isSpriteSheet(*clip); }

void DynamicPlacementObject::init(std::shared_ptr<DynamicPlacementObjectDesc> desc, LoadComplete callback)
{
    mDescription = std::move(desc);
    const auto* interactive = dynamic_cast<const InteractiveObjectDesc*>(mDescription.get());
    mAdditionalYOffset = interactive ? interactive->pixelHeight : 0;
    mLoadCompleteCallback = std::move(callback);
    mLoadCompleteCallbackFired = false;
    // An interactive object that is skipped here keeps its callback, and a later loadAsset()
    // without an argument will use it.
    if (!interactive || interactive->alwaysVisible || interactive->requiredForRoom) loadAsset();
}

void DynamicPlacementObject::terminate()
{
    releaseAsset();
    UnloadShadow();
    mLoadedCollision.reset();
    mLoadCompleteCallback = nullptr;
    mDescription.reset();
    mVisibleMC.reset();
    mFootprint.reset();
    DynamicPlacementObjectBase::terminate();
}

void DynamicPlacementObject::internalyHandleAssetLoaded()
{
    const auto main = mainSymbol();
    if (!main) return;
    // This can run again on the same clip after a change of visual state. Taking the size without
    // its sign keeps a mirrored clip at -1 instead of turning it back.
    const double clipScale = std::abs(mVisibleMC->scaleX());
    mVisibleMC->setScaleX(isMirrored(*mDescription, mSWFUrl) ? -clipScale : clipScale);
    const auto marker = mFootprint ? originMarker(*mFootprint) : nullptr;
    if (!marker) return;

    const int scale = static_cast<int>(ConfigurationManager::deviceScaleFactor());
    const double halfTile = ConfigurationManager::TILE_WIDTH() / 2.0;
    // With scale 2, half a tile of 40, the footprint at (-20, -30) and the marker at x 10, this
    // gives x = -((-20 + 10) * 2 + 40) = -20 and y = 60.
    mHWTranslate = {-std::trunc((mFootprint->x() + marker->x()) * scale + halfTile),
                    -std::trunc(mFootprint->y() * scale)};
    // Starts from the place noted at loading, not from the current one, so that repeated runs
    // don't add up the offset.
    main->setPosition(mMainSymbolPlace.x + mHWTranslate.x, mMainSymbolPlace.y + mHWTranslate.y);
    CreateCustomCollsion();

    // With scale 2 and half a tile of 40, a marker at x 40 means length 80 / 40 + 1 = 3, and six
    // markers then give width 2. A mirrored clip swaps the two.
    const double length = marker->x() * scale / halfTile + 1;
    const double width = std::ceil(mFootprint->numChildren() / length);
    if (imageFlipped())
        setTileDimentions(static_cast<int>(length), static_cast<int>(width));
    else
        setTileDimentions(static_cast<int>(width), static_cast<int>(length));
}

void DynamicPlacementObject::fireLoadComplete()
{
    // The flag is set even without a callback; init() and loadAsset() clear it for the next load.
    if (std::exchange(mLoadCompleteCallbackFired, true) || !mLoadCompleteCallback) return;
    const LoadComplete callback = mLoadCompleteCallback; // it may end this object
    callback(*this);
}

std::string DynamicPlacementObject::visualType() const { return mDescription ? mDescription->visualType : ""; }

std::shared_ptr<rt::MovieClip> DynamicPlacementObject::mainSymbol() const
{
    return mVisibleMC ? mVisibleMC->find<rt::MovieClip>("mainSymbol") : nullptr;
}

bool DynamicPlacementObject::imageFlipped() const { return mVisibleMC && mVisibleMC->scaleX() < 0; }

rt::Rect DynamicPlacementObject::drawnArea() const
{
    // A character's place is the bottom middle of its picture, while other objects are measured
    // from the top left corner.
    if (isCharacter()) return {x() - width() / 2, y() - height(), width(), height()};
    return {WorldPosX(), drawnY(), width(), height()};
}

rt::Point DynamicPlacementObject::drawnSize() const
{
    const double scale = ConfigurationManager::deviceScaleFactor();
    // The collision picture comes first and is in authoring units, so 50 by 80 at scale 2 is drawn
    // as 100 by 160. The other two sizes are used as they are.
    if (mLoadedCollision) return {mLoadedCollision->width() * scale, mLoadedCollision->height() * scale};
    if (mSpriteSheetAnimation) return mSpriteSheetSize;
    if (mImage) return {mImage->width(), mImage->height()};
    return {};
}

} // namespace game
