/*
 * Drives one animated character, mChar, and keeps what has to outlive it: scale, items and current
 * animation. setDesc makes or redresses it, setAnimation chooses what it plays, and onFrame moves
 * it on with each tick after activate. Standing still means that the tick listener is taken off;
 * unfreezeView puts it back. The character's own events come back in as finished downloads, sounds
 * and completed animations, and dropCharacter must unhook them before letting go.
 */
#include "game/Components/CharacterComp/CharacterView.h"

#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/CharacterCustomization/Data/CharacterDescription.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Components/CharacterComp/CharacterSoundEvent.h"
#include "game/Enums/CharacterAnimationsTypes.h"
#include "game/Enums/CharacterItemTypes.h"
#include "game/Enums/GenderTypes.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/TimeManager.h"
#include "game/Vantrel/AnimatedCharFactory.h"
#include "game/Vantrel/SoundEvent.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/display/MovieClip.h"

#include <algorithm>
#include <map>

namespace game {
namespace {

constexpr int WALK_SPEED = 150, RUN_SPEED = 240; // units of the drawing a second
constexpr int STATUS_ICON_DISTANCE = 20;

constexpr double HEAD = 115; // units of the drawing

// Fractions are cut off: 115 units at a factor of 1.5 are 172 pixels.
int toPixels(double units) { return static_cast<int>(units * ConfigurationManager::deviceScaleFactor()); }

// Women's hair that is tied back. Null for other hair.
const char* ponytailOf(const std::string& hair)
{
    static const std::map<std::string, const char*> ponytails = {
        {"FHAIGeneric2", "FPTGeneric2"},        {"FHAIGeneric2a", "FPTGeneric2a"}, {"FHAIGeneric2b", "FPTGeneric2b"},
        {"FHAIGeneric5", "FPTGeneric5"},        {"FHAIGeneric5a", "FPTGeneric5a"}, {"FHAIGeneric5b", "FPTGeneric5b"},
        {"FHAIGeneric1Long", "FPTGeneric1Long"}};
    const auto found = ponytails.find(hair);
    return found == ponytails.end() ? nullptr : found->second;
}

} // namespace

int CharacterView::charHeight() { return toPixels(HEIGHT); }
int CharacterView::charWidth() { return toPixels(WIDTH); }
int CharacterView::headHeight() { return toPixels(HEAD); }

rt::Rect CharacterView::areaAt(rt::Point feet)
{
    // The feet are the middle of the lower edge. At factor 1, feet at (100, 300) give a corner at
    // (68, 185), 64 wide and 115 high.
    const double width = charWidth(), height = headHeight();
    return {feet.x - width / 2, feet.y - height, width, height};
}

CharacterView::CharacterView(std::string id, double scaleParam, bool enableAutoHandSwitch, double timeUpdateFactor)
    : DynamicPlacementObject(std::move(id)),
      mScaleParameter(scaleParam),
      mEnableAutoHandSwitch(enableAutoHandSwitch),
      mTimeUpdateFactor(timeUpdateFactor),
      mStatusIconContainer(std::make_shared<rt::Sprite>())
{
    mIsCharacter = true;
    setTilePoint({1, 1});
    setTileDimentions(1, 1);
    if (QWBackend::configuration() && QWBackend::configuration()->showDebugTiles())
        if (const auto tile = Symbols::getSymbol("Tile1X1Player")) addChild(tile);
    // Up is negative: at factor 1 the icons sit at -200, measured from the feet.
    mStatusIconContainer->setY(-toPixels(HEIGHT + STATUS_ICON_DISTANCE));
    addChild(mStatusIconContainer);
}

CharacterView::~CharacterView() = default;

void CharacterView::activate() { GlobalEvents::addEventListener("enterFrame", this, &CharacterView::onFrame); }

void CharacterView::deactivate()
{
    // The handlers below go too, so an owner that uses the view again has to set them before the
    // next setDesc.
    dropCharacter();
    mCharReadyHandler = nullptr;
    mLoadCompleteHandler = nullptr;
    mItemList.clear();
    GlobalEvents::removeEventListener("enterFrame", this, &CharacterView::onFrame);
}

void CharacterView::terminate()
{
    deactivate();
    DynamicPlacementObject::terminate();
}

// --- dressing

void CharacterView::setDesc(const CharacterDescription& character, const std::string& startingAnim,
                            bool restartAnimation, std::shared_ptr<DynamicPlacementObjectDesc>)
{
    // With this off, setAnimation takes its full course even for the same animation, and
    // switchHand can add the tool to the new list.
    mIsPlaying = false; // its hands are empty again
    const bool isMale = character.gender == GenderTypes::MALE;
    const std::string charType = isMale ? "M" : "F";
    // An existing character is kept and only redressed, unless the new look needs the other body.
    if (restartAnimation && (!mChar || mChar->getCharType() != charType)) makeCharacter(charType, startingAnim);
    // Null if none was ever made, or if the ready handler has just deactivated the view.
    if (!mChar) return;

    mItemList.clear();
    for (const ItemDescription& item : character.itemList()) {
        mItemList.push_back({item.itemId, item.itemType});
        const bool isWomansHair = item.itemType == CharacterItemTypes::HAIR && character.gender == GenderTypes::FEMALE;
        // Such hair takes two items: "FHAIGeneric5a" brings "FPTGeneric5a" along.
        if (const char* ponytail = isWomansHair ? ponytailOf(item.itemId) : nullptr)
            mItemList.push_back({ponytail, CharacterItemTypes::PONYTAIL});
    }
    if (restartAnimation) mChar->setTargetItemList(mItemList);
    mChar->setSkinTone(SkinToneParams::fromString(character.skinColor));
    if (restartAnimation && !mChar->activeAnimation().empty())
        mChar->setActiveAnimation(std::string(mChar->activeAnimation()), true);
}

void CharacterView::makeCharacter(const std::string& charType, const std::string& startingAnim)
{
    dropCharacter();
    mChar = AnimatedCharFactory::createCharacter2(charType);
    mChar->setActiveAnimation(startingAnim);
    mCurrentAnimation = startingAnim;
    mChar->addEventListener(AnimatedCharAbstract::EVENT_FINISH_DOWNLOADING, this, &CharacterView::onFinishDownloading);
    mChar->addEventListener(AnimatedCharAbstract::EVENT_SOUND, this, &CharacterView::onSound);
    // A new character doesn't know the scale that was set on the view.
    setScale(mScaleParameter);
    // The handler runs inside setDesc, before the character has been given its items and skin
    // tone.
    onCharReady();
}

// Its own event may be the reason: whoever raises one holds on to it.
void CharacterView::dropCharacter()
{
    if (!mChar) return;
    mChar->removeEventListener(AnimatedCharAbstract::EVENT_FINISH_DOWNLOADING, this,
                               &CharacterView::onFinishDownloading);
    mChar->removeEventListener(AnimatedCharAbstract::EVENT_SOUND, this, &CharacterView::onSound);
    mChar->removeEventListener(AnimatedCharAbstract::ANIMATION_COMPLETE_EVENT, this,
                               &CharacterView::onAnimationComplete);
    mChar.reset();
}

void CharacterView::onCharReady()
{
    // Called through a copy, because the handler may call deactivate or set another one, which
    // would destroy the function while it runs.
    if (const auto handler = mCharReadyHandler) handler();
}

void CharacterView::onFinishDownloading()
{
    // A freeze that was put off until the clothes came happens now. It goes before the handler, so
    // that a setAnimation made there isn't undone.
    if (std::exchange(mFreezeAfterFinishLoading, false)) freeze();
    mLoaded = true;
    if (const auto handler = mLoadCompleteHandler) handler();
}

void CharacterView::setScale(double scale)
{
    mScaleParameter = scale;
    if (mChar) mChar->scaleX = mChar->scaleY = scale;
}

std::string CharacterView::getCharType() const { return mChar ? mChar->getCharType() : ""; }

int CharacterView::speed() const { return toPixels(moveStyle == RUN_MOVE_STYLE ? RUN_SPEED : WALK_SPEED); }

// --- animation

bool CharacterView::setAnimation(const std::string& anim, int repeat)
{
    // The copy keeps the character alive if something below leads to dropCharacter.
    const auto character = mChar;
    if (!character) return false;
    // A walking character comes through here every frame with the same animation. Neither the hand
    // nor the listeners need another look then.
    if (mIsPlaying && repeat < 0 && anim == mCurrentAnimation) return character->setActiveAnimation(anim);
    mCurrentAnimation = anim;
    mRepeatAnimationCountDown = repeat;
    const bool accepted = character->setActiveAnimation(anim);
    // This also calls off a freeze that still waits for the clothes.
    unfreezeView();
    if (accepted && mEnableAutoHandSwitch) switchHand();
    // An earlier call with a repeat count may have left the listener on, and an endless animation
    // must not be counted.
    character->removeEventListener(AnimatedCharAbstract::ANIMATION_COMPLETE_EVENT, this,
                                   &CharacterView::onAnimationComplete);
    if (repeat >= 0)
        character->addEventListener(AnimatedCharAbstract::ANIMATION_COMPLETE_EVENT, this,
                                    &CharacterView::onAnimationComplete);
    // Counted animations don't qualify for the short way above, so asking for one again restarts
    // its count.
    mIsPlaying = accepted && repeat < 0;
    return accepted;
}

void CharacterView::switchHand()
{
    const auto held = std::ranges::find(mItemList, std::string(CharacterItemTypes::HAND), &ItemEntry::itemType);
    const std::string before = held == mItemList.end() ? "" : held->itemName;
    const std::string needed = CharacterAnimationsTypes::handFor(mChar->getCharType(), mCurrentAnimation);
    // The usual case: no new item list, and so no new dressing.
    if (before == needed) return;
    // Erased before the new item is added, since push_back may invalidate the iterator. A hand
    // item that came with the look gives way as well.
    if (held != mItemList.end()) mItemList.erase(held);
    if (!needed.empty()) mItemList.push_back({needed, CharacterItemTypes::HAND});
    const auto character = mChar;
    character->setTargetItemList(mItemList);
    character->update(0); // what is there is put on at once
}

void CharacterView::onAnimationComplete()
{
    // With a repeat of 3 the count goes 2, 1, 0 and the third completion freezes. A repeat of 0
    // goes to -1 and freezes at the first, just as 1 does.
    if (--mRepeatAnimationCountDown > 0) return;
    freezeViewUntilNextSetAnimation();
    mChar->removeEventListener(AnimatedCharAbstract::ANIMATION_COMPLETE_EVENT, this,
                               &CharacterView::onAnimationComplete);
}

void CharacterView::rotateAnimation()
{
    const auto& order = CharacterAnimationsTypes::ROTATION_ORDER();
    const auto current = std::ranges::find(order, mCurrentAnimation);
    // An animation outside the order starts it from the front, as does the last one. The order
    // must not be empty.
    const bool isLast = current == order.end() || current + 1 == order.end();
    setAnimation(isLast ? order.front() : *(current + 1));
}

void CharacterView::onFrame()
{
    const auto character = mChar;
    if (!character || !mCharIsVisible) return;
    const bool isSeen = canBeSeen();
    if (!isSeen) character->leaveIdleQueue();
    // Out of sight no time passes, but the update still happens, as it is what puts on items that
    // have arrived.
    character->update(isSeen ? TimeManager::ellapsedTime() * mTimeUpdateFactor : 0);
}

bool CharacterView::canBeSeen() const
{
    // One hidden or fully transparent parent is enough to hide the character.
    for (const rt::DisplayObject* node = this; node; node = node->parent())
        if (!node->visible() || node->alpha() == 0) return false;
    return true;
}

void CharacterView::freeze()
{
    mFreezed = true;
    // Otherwise asking for the same animation again would take the short way in setAnimation,
    // which doesn't unfreeze.
    mIsPlaying = false;
    if (mChar) mChar->leaveIdleQueue();
    GlobalEvents::removeEventListener("enterFrame", this, &CharacterView::onFrame);
}

void CharacterView::freezeViewUntilNextSetAnimation()
{
    // A frozen view gets no updates, so the freeze waits until the character is dressed.
    if (mLoaded)
        freeze();
    else
        mFreezeAfterFinishLoading = true;
    mIsPlaying = false;
}

void CharacterView::unfreezeView()
{
    mFreezeAfterFinishLoading = false;
    // Only a frozen view gets its listener back; for one that still has it, this would be a second
    // registration.
    if (std::exchange(mFreezed, false)) activate();
}

void CharacterView::setCharIsVisible(bool visible)
{
    // A flag besides the freeze, because setAnimation lifts the freeze; onFrame then still passes
    // over a character that isn't visible.
    mCharIsVisible = visible;
    if (visible)
        unfreezeView();
    else
        freeze();
}

void CharacterView::onSound(SoundEvent& event) { dispatchEvent(CharacterSoundEvent(event.soundName)); }

// --- drawing

void CharacterView::render()
{
    if (mChar && visible()) mChar->render(x(), y());
}

void CharacterView::renderWithPositionAndColorEffects(double x, double y, const HWColorEffects::Color& effect)
{
    if (mChar && visible()) mChar->renderWithColorEffect(x, y, effect);
}

} // namespace game
