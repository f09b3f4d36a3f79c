/*
 * Plays a fight around each step of an interactive object. An accepted step shows the defence;
 * when the player's part is over, endInteraction() chooses between dying and striking back and
 * puts off the base's ending until that animation has had its time. Until then isAtWork() stays
 * true and the events of the step stay held. The delays are fixed times, not signals from the
 * animations.
 */
#include "game/Components/RoomManagementComp/Objects/MutationInteractiveObject.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Controllers/AvatarManager.h"
#include "game/Enums/AnimationGroups.h"
#include "game/Renderer/TileBasedRoomDisplay/SpriteSheetAnimation.h"
#include "runtime/Runtime.h"

namespace game {
namespace {

constexpr const char* MUT_ANIMATION_IDLE = "idle";
constexpr const char* MUT_ANIMATION_DEFEND = "defend";
constexpr const char* MUT_ANIMATION_ATTACK = "attack";
constexpr const char* MUT_ANIMATION_DIE = "die";

// About 2333 ms; the decimal point keeps the division from being cut to a whole number.
constexpr double HIT_MS = 7000.0 / 3;
constexpr double CHEERING_AFTER_MS = 500;
constexpr double DEATH_MS = 4000;
constexpr double LYING_MS = 1500; // after the death is over
constexpr double LOCATOR_Y = 30;  // in units of the drawing

} // namespace

void MutationInteractiveObject::internalyHandleAssetLoaded()
{
    // The base goes first, so that there is a loaded picture to animate.
    InteractiveObject::internalyHandleAssetLoaded();
    animate(MUT_ANIMATION_IDLE);
}

int MutationInteractiveObject::getLocatorYpos(const rt::BitmapData& collision, double width, double height) const
{
    // Goes by the fixed height alone and ignores the picture's measures. A scale factor of 1.5
    // gives 45.
    return static_cast<int>(LOCATOR_Y * ConfigurationManager::deviceScaleFactor());
}

// Before it, at a weapon's length; or the player stays where he is.
rt::Point MutationInteractiveObject::getWalkToPosition() const
{
    const RoomDisplayManager& room = *AppKernel::room();
    const int distance = AnimationGroups::getAnimationGroupDistance(interactiveDescription().playerAnimationGroup);
    const rt::Point tile = tilePoint().value_or(rt::Point{});
    // With a distance of 2, a creature on tile (5, 5) facing "e" offers (7, 5), and facing "s"
    // offers (5, 7). For another direction the list stays empty.
    std::vector<rt::Point> before;
    if (interactiveDescription().dir == "e") before = {{tile.x + distance, tile.y}};
    if (interactiveDescription().dir == "s") before = {{tile.x, tile.y + distance}};
    return room.getWorldRoomPoint(room.closestWalkableTile(before));
}

void MutationInteractiveObject::playInteractionAnimation()
{
    // Reached only after the step has been accepted and counted, so isLastStep() already includes
    // it when endInteraction() asks.
    InteractiveObject::playInteractionAnimation();
    animate(MUT_ANIMATION_DEFEND);
}

void MutationInteractiveObject::endInteraction()
{
    if (!isAtWork()) // no fight came about
        InteractiveObject::endInteraction();
    else if (isLastStep())
        die();
    else
        strikeBack();
}

// Counted from the fall: cheering at 500 ms, the step's end at 4000, standing up at 5500. The last
// delay is set before the base's ending, which may already start the next turn.
void MutationInteractiveObject::die()
{
    animate(MUT_ANIMATION_DIE, false);
    later(CHEERING_AFTER_MS, [] { AppKernel::avatarManager()->playAnimation("CHEERING_LEFT_DOWN", 2); });
    later(DEATH_MS, [this] {
        later(LYING_MS, [this] {
            // The base's ending has cleared isAtWork(), so if it is true again here, it belongs to
            // a new step whose animation must not be cut off.
            if (!isAtWork()) animate(MUT_ANIMATION_IDLE); // unless the next fight has begun
        });
        InteractiveObject::endInteraction();
    });
}

void MutationInteractiveObject::strikeBack()
{
    animate(MUT_ANIMATION_ATTACK);
    playAnimationWithDirection("GETHIT", 1);
    later(HIT_MS, [this] {
        // Back to idle before the step ends, since the ending may let the next step begin with its
        // own animation.
        animate(MUT_ANIMATION_IDLE);
        InteractiveObject::endInteraction();
    });
}

void MutationInteractiveObject::animate(const char* name, bool loop)
{
    // Before the sprite sheet is there, the request is dropped; internalyHandleAssetLoaded()
    // starts the idle animation later.
    if (spriteSheetAnimation()) spriteSheetAnimation()->setAnimation(name, loop);
}

void MutationInteractiveObject::later(double ms, std::function<void()> call) const
{
    rt::runtime().loop->after(ms, this, std::move(call));
}

} // namespace game
