/*
 * Gives a tappable room object what all kinds share: a point for arrows and tooltips, the looks of
 * gloom and queue, the spot where a character stands, the animation and sound of the work, and the
 * tests for a touch. The queue drives the work: being added dims the object, startInteraction or
 * cancelInteraction undoes that, and endInteraction reports to the queue and then sends a global
 * event. The object tapped last sits in one static raw pointer shared by all instances, so an
 * object must clear it before it goes. Gloom depends on the tile and is looked up again after art
 * loads or the object moves.
 */
#include "game/Components/RoomManagementComp/Objects/BaseRoomObject.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Components/AvatarMovementComp/PlayerDisplayData.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Components/RoomManagementComp/Events/InteractiveObjectEvent.h"
#include "game/Components/RoomManagementComp/Fog/GloomManager.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Components/Tooltips/TooltipsManager.h"
#include "game/Controllers/AvatarManager.h"
#include "game/Controllers/QueueController.h"
#include "game/Controllers/SoundController.h"
#include "game/Enums/AnimationGroups.h"
#include "game/Enums/CharacterAnimationsTypes.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/GlobalEvents.h"
#include "game/utils/HitTest.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/MovieClip.h"

#include <cmath>

namespace game {
namespace {

constexpr double QUEUED_BRIGHTNESS = -20;
constexpr double QUEUED_ALPHA = 0.5;
constexpr double SOUND_SPREAD = 145; // how far from the middle a sound at the screen's edge is heard

} // namespace

BaseRoomObject::BaseRoomObject(std::string id) : DescribedObject(std::move(id)) { interactable = false; }

BaseRoomObject::~BaseRoomObject()
{
    // The pointer doesn't own its object, so one destroyed without terminate() has to clear it
    // here, or it would dangle.
    if (mCachedIOCurrntlyClicked == this) changeActiveObject();
}

void BaseRoomObject::init(std::shared_ptr<DynamicPlacementObjectDesc> desc, LoadComplete callback)
{
    // Made before the art is asked for, because internalyHandleAssetLoaded hangs it into the main
    // symbol.
    mExtraItemLocator = std::make_shared<rt::Sprite>();
    DynamicPlacementObject::init(std::move(desc), std::move(callback));
}

void BaseRoomObject::terminate()
{
    // Comes first, so that calls wrapped by whileHere are already dropped while the rest is taken
    // down.
    endLife();
    if (mCachedIOCurrntlyClicked == this) changeActiveObject();
    mAnimationTarget.reset();
    mExtraItemLocator.reset();
    DynamicPlacementObject::terminate();
    AppKernel::queue()->withdraw(*this);
}

// --- art

void BaseRoomObject::internalyHandleAssetLoaded()
{
    DynamicPlacementObject::internalyHandleAssetLoaded();
    if (const auto main = mainSymbol()) {
        main->addChild(mExtraItemLocator);
        calculateExtraItemLocation();
    }
    updateGloomLook();
}

void BaseRoomObject::calculateExtraItemLocation()
{
    // Without a size or an image there is nothing to measure, and the locator stays where it was.
    // Without a collision bitmap it goes to the top edge.
    if (width() == 0 || height() == 0 || !image()) return;
    const double y = collision() ? getLocatorYpos(*collision(), width(), height()) : 0;
    mExtraItemLocator->setPosition(std::trunc(width() * 0.5), y);
}

// A little below the topmost pixel in the middle column.
int BaseRoomObject::getLocatorYpos(const rt::BitmapData& collision, double width, double height) const
{
    // The size is divided by the device scale to count in pixels of the bitmap. With width 200,
    // height 300 and scale 2 the column is 50 and there are 150 rows; if row 40 is the first solid
    // one, the result is 40 + 110 * 0.1 = 51.
    const double scale = ConfigurationManager::deviceScaleFactor();
    const int column = static_cast<int>(width / scale * 0.5);
    const int rows = static_cast<int>(height / scale);
    const auto isSolid = [&](int row) {
        const std::uint32_t color = collision.getPixel(column, row);
        // One channel at 0xFF is enough to make a pixel empty: white is empty, but so is pure red,
        // while black is solid.
        return (color >> 16 & 0xFF) != 0xFF && (color >> 8 & 0xFF) != 0xFF && (color & 0xFF) != 0xFF;
    };
    int top = 0;
    while (top < rows && !isSolid(top)) ++top;
    // A column without a solid pixel counts as solid from row 0, which gives a tenth of the
    // height.
    if (top == rows) top = 0;
    return static_cast<int>(top + (rows - top) * 0.1);
}

void BaseRoomObject::setObjectAnimationLabel(int index)
{
    // Before the clip is there the index isn't even remembered, so the caller has to set it again
    // later.
    if (!visibleMC() || index == mCurrentAnimationIndex || IsSpriteSheetAnimation()) return;
    // -1 means that no state was chosen yet. The first choice is only noted; a later, different
    // one loads the picture anew.
    const bool showsOther = mCurrentAnimationIndex != -1;
    mCurrentAnimationIndex = index;
    if (showsOther) loadBitmapAsset();
}

// --- looks

bool BaseRoomObject::objectUnderGloom() const
{
    // An object without a tile is never under gloom.
    return tilePoint() && AppKernel::room()->gloom().isTileUnderGloom(tilePoint()->x, tilePoint()->y);
}

void BaseRoomObject::updateGloomLook()
{
    if (image()) mIsUnderGloom = visibleMC() && objectUnderGloom();
}

void BaseRoomObject::addQueueEffect()
{
    // The exchange makes a second call harmless. In removeQueueEffect it also keeps brightness and
    // alpha untouched when the object was never dimmed, since startInteraction and
    // cancelInteraction call it regardless.
    if (std::exchange(mIsInQueue, true)) return;
    Utilities::brightness(*this, QUEUED_BRIGHTNESS);
    setAlpha(QUEUED_ALPHA);
}

void BaseRoomObject::removeQueueEffect()
{
    if (!std::exchange(mIsInQueue, false)) return;
    Utilities::brightness(*this, 0);
    setAlpha(1);
}

// --- the interaction queue

std::function<void()> BaseRoomObject::whileHere(std::function<void()> call) const
{
    // Whether the object still lives is checked when the answer comes, not when the call is
    // wrapped.
    return [life = life(), call = std::move(call)] {
        if (!life.expired()) call();
    };
}

void BaseRoomObject::startInteraction()
{
    removeQueueEffect();
    mInteractionInProgress = true;
}

void BaseRoomObject::endInteraction()
{
    // An object whose description is gone skips the queue, yet its flag is still cleared and the
    // event still goes out.
    if (!hasEnded()) AppKernel::queue()->endInteraction(*this);
    mInteractionInProgress = false;
    GlobalEvents::dispatchEvent(InteractiveObjectEvent(InteractiveObjectEvent::END_INTERACTION, id()));
}

void BaseRoomObject::cancelInteraction()
{
    removeQueueEffect();
    mInteractionInProgress = false;
}

// --- tooltip

void BaseRoomObject::cleanUpOverlayDisplay() { AppKernel::ioTooltipsManager()->hideAllTooltips(); }

void BaseRoomObject::onClick()
{
    // The object becomes the active one even when its tooltip is held back.
    mCachedIOCurrntlyClicked = this;
    if (mShouldShowTooltip) AppKernel::ioTooltipsManager()->showIOTooltip(*this);
}

// --- place

void BaseRoomObject::setPositionByTilePoint(rt::Point tile)
{
    AppKernel::room()->objects().moveTo(*this, tile);
    // Has to follow the move, because gloom is looked up by the object's tile.
    updateGloomLook();
}

rt::Point BaseRoomObject::getWalkToPosition() const
{
    constexpr double BESIDE = 0.5; // in the middle of the next tile
    const double width = numWidthTiles(), length = numLengthTiles();
    // The place is the middle of the side that the object faces, half a tile out. At tile (4, 6),
    // 2 wide and 3 long, facing "e", it is (4 + 2 + 0.5, 6 + 1.5) = (6.5, 7.5). With another dir
    // than these four it stays the object's own tile.
    rt::Point place = tilePoint().value_or(rt::Point{});
    const std::string& dir = mDescription->dir;
    if (dir == "n") place = {place.x + width / 2, place.y - BESIDE};
    if (dir == "e") place = {place.x + width + BESIDE, place.y + length / 2};
    if (dir == "s") place = {place.x + width / 2, place.y + length + BESIDE};
    if (dir == "w") place = {place.x - BESIDE, place.y + length / 2};
    const rt::Point offset = getWalkToOffset();
    return AppKernel::room()->tileMap()->pointInTileToWorldPoint(place.x + offset.x, place.y + offset.y);
}

// --- the character at work

std::shared_ptr<PlayerDisplayData> BaseRoomObject::performer() const
{
    // A visitor who lent a hand goes before the local player. The result can be null, so callers
    // check it.
    return mAnimationTarget ? mAnimationTarget : AppKernel::avatarManager()->localPlayer();
}

void BaseRoomObject::playAnimationWithDirection(const std::string& baseName, int repeat)
{
    const auto character = performer();
    if (!character) return;
    // The character stands on the side the object faces and looks back at it, hence the pairs
    // below. With another dir the current animation goes on.
    const std::string& dir = mDescription->dir;
    if (dir == "n") character->display->setAnimation(baseName + "_LEFT_DOWN", repeat);
    if (dir == "e") character->display->setAnimation(baseName + "_LEFT_UP", repeat);
    if (dir == "s") character->display->setAnimation(baseName + "_RIGHT_UP", repeat);
    if (dir == "w") character->display->setAnimation(baseName + "_RIGHT_DOWN", repeat);
}

void BaseRoomObject::playInteractionAnimationWithParams(const std::string& group, const std::string& sound, int repeat)
{
    // An unknown group falls back to picking up, so the character still does something.
    const std::string animation = AnimationGroups::isKnown(group) ? group : "PICK_UP";
    playAnimationWithDirection(AnimationGroups::getAnimationByGroup(animation), repeat);
    if (!sound.empty() && sound != "NONE") playSoundHere(sound);
}

void BaseRoomObject::playIdle() const
{
    if (const auto character = performer()) character->display->setAnimation(CharacterAnimationsTypes::IDLE);
}

void BaseRoomObject::playSoundHere(const std::string& sound) const
{
    const rt::Point place = parent() ? parent()->localToGlobal({x(), y()}) : rt::Point{};
    const double width = ConfigurationManager::screenWidth(), height = ConfigurationManager::screenHeight();
    // Maps the screen to -145..145 on both axes, with 0 in the middle. At x = 750 on a screen 1000
    // wide it is floor(145 * 0.5) = 72. An object without a parent is heard from the top left
    // corner.
    SoundController::playSoundEffect(sound, 1, false, std::floor(SOUND_SPREAD * (place.x / width * 2 - 1)), 0,
                                     std::floor(SOUND_SPREAD * (place.y / height * 2 - 1)));
}

// --- taps

rt::Point BaseRoomObject::boxOrigin() const
{
    const rt::DisplayObject& world = *AppKernel::room()->roomDisplay()->tileMapLocator();
    return {WorldPosX() + world.x(), drawnY() + world.y()};
}

bool BaseRoomObject::canBeHit() const
{
    // A queued object is drawn at alpha 0.5 and can still be hit; only alpha 0 rules it out.
    return image() && image()->visible() && visible() && alpha() != 0 && !objectUnderGloom();
}

bool BaseRoomObject::hitTestFast(double touchX, double touchY) const
{
    const HardwareRoomDisplay& camera = *HardwareRoomDisplay::instance();
    const rt::Point box = boxOrigin();
    // A sprite sheet animation is tested by its plain rectangle instead of the collision bitmap,
    // and hitTestPixelPerfect falls back to this too.
    if (IsSpriteSheetAnimation()) {
        const rt::Rect size{0, 0, width(), height()};
        return HitTest::containInRect(&size, camera.worldScale, camera.bgX(), camera.bgY(), touchX, touchY, box.x,
                                      box.y);
    }
    return HitTest::contains(collision(), camera.worldScale, camera.bgX(), camera.bgY(), touchX, touchY, box.x, box.y,
                             width(), height());
}

bool BaseRoomObject::hitTestPixelPerfect(double touchX, double touchY) const
{
    if (IsSpriteSheetAnimation()) return hitTestFast(touchX, touchY);
    const HardwareRoomDisplay& camera = *HardwareRoomDisplay::instance();
    const rt::Point box = boxOrigin();
    // The last argument tells whether the art is mirrored, so that the touch is compared with the
    // right pixel.
    return HitTest::hit(collision(), camera.worldScale, camera.bgX(), camera.bgY(), touchX, touchY, box.x, box.y,
                        width(), height(), VisualScaleX() == -1);
}

} // namespace game
