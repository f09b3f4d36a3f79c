/*
 * Draws a building's panel for the mode it is in and turns clicks on its buttons into the actions
 * its owner has set. A clip that is itself invisible drives it: when the clip joins the stage the
 * panel is drawn and a timer keeps redrawing it, and when the clip leaves, both end. Each redraw
 * picks the frame of the mode, fills in texts, progress and reward from the building, shows the
 * panel in the overlay and then attaches the buttons. The building is held by reference and read
 * afresh each time, so it must outlive the panel.
 */
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomObjectTooltip.h"

#include "game/Application/AppKernel.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Components/RewardsComp/Rewards.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomObject.h"
#include "game/Controllers/AdsController/AdsController.h"
#include "game/Events/WindowOpenEvent.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

#include <algorithm>

namespace game {
namespace {

// One second, the step in which the time left is shown.
constexpr double REDRAW_MS = 1000;

} // namespace

PrivateRoomObjectTooltip::PrivateRoomObjectTooltip(const PrivateRoomObject& building)
    : mBuilding(building), mClip(Symbols::getSymbol("BuildingInfo", true)), mRedrawTimer(*rt::runtime().loop, REDRAW_MS)
{
    // The clip only serves as the source for the overlay and as a sign of being on the stage, so
    // it is not to be seen itself.
    mClip->setVisible(false);
    mClip->addEventListener("addedToStage", this, &PrivateRoomObjectTooltip::onAddedToStage);
    mClip->addEventListener("removedFromStage", this, &PrivateRoomObjectTooltip::onRemovedFromStage);
    mRedrawTimer.onTick(this, [this] { redraw(); });
}

PrivateRoomObjectTooltip::~PrivateRoomObjectTooltip() = default;

void PrivateRoomObjectTooltip::setMode(const std::string& mode)
{
    if (mode == mMode) return;
    mMode = mode;
    // Makes showReward fill the strip again after the change of mode, even if the item is the same
    // as before.
    mRewardId.clear();
    // While the panel is closed the mode is only noted; onAddedToStage draws it later.
    if (mOverlay.isShown()) redraw();
}

void PrivateRoomObjectTooltip::onAddedToStage()
{
    // Drawn at once, as the timer's first tick comes only a second later.
    redraw();
    mRedrawTimer.restart();
}

void PrivateRoomObjectTooltip::onRemovedFromStage()
{
    mRedrawTimer.stop();
    mOverlay.hide();
}

void PrivateRoomObjectTooltip::redraw()
{
    // Goes first, since the texts and buttons looked up below are those of the mode's frame.
    mClip->gotoAndStop(mMode);
    Utilities::showText(*mClip, "titleName", mBuilding.itemData().displayName());
    mClip->getChildByName("sellBtn")->setVisible(mMode != FINISH_MODE);
    if (mMode == MINING_MODE) showOperation();
    if (mMode == STOP_MUSIC_MODE) showStore();

    // Comes after the contents are filled in and before the buttons, which are attached anew on
    // each redraw. The anchor lies half the picture's height above the building's y.
    mOverlay.showPanel(*mClip, {mBuilding.x(), mBuilding.y() - mBuilding.height() / 2});
    addButton("moveBtn", onMoveClicked);
    if (mMode != FINISH_MODE) addButton("sellBtn", onSellClicked);
    if (mMode == FINISH_MODE) addButton("finishBtn", onFinishClicked);
    if (mMode == CRAFTING_MODE) addButton("craftBtn", onCraftClicked);
    if (mMode == START_MUSIC_MODE) addButton("playBtn", onPlayClicked);
    if (mMode == STOP_MUSIC_MODE) {
        addButton("stopBtn", onStopClicked);
        addButton("buyBtn", onBuyOniTunes);
    }
    if (mMode == MINING_MODE)
        addButton("finishButton.buyBtn", [this] {
            // Reads the building when clicked, so the window gets the time left at that moment.
            // The id is what onSpeedUp later compares to find its building.
            GlobalEvents::dispatchEvent(WindowOpenEvent(
                WindowOpenEvent::ON_SPEEDUP_WINDOW_OPEN, false,
                rt::Json::object({{"objectId", mBuilding.id()}, {"secondsLeft", mBuilding.secondsLeft()}})));
        });
}

void PrivateRoomObjectTooltip::showOperation()
{
    const auto bar = mClip->find<rt::MovieClip>("progressSymbol");
    // The building reports -1 when there is no progress to measure, and less than 0 when more than
    // the full time is left. Both show as an empty bar.
    const double part = std::clamp(mBuilding.getProductionProgressPercentage(), 0.0, 1.0);
    // Frames count from 1, so a result of 0 is raised: with 40 frames, a part of 0.5 gives frame
    // 20 and 0.01 gives frame 1.
    bar->gotoAndStop(std::max(1, static_cast<int>(part * bar->totalFrames())));
    Utilities::showText(*mClip, "valueText", Utilities::convertSecondsToTimeDisplay(mBuilding.secondsLeft()));
    const bool isFree = AppKernel::adsController()->isPromotionAvailible("speedup");
    mClip->find<rt::MovieClip>("finishButton")->gotoAndStop(isFree ? "finishFree" : "finishHardCurrency");
    showReward();
}

void PrivateRoomObjectTooltip::showReward()
{
    const auto reward = mBuilding.product();
    const auto strip = mClip->find<rt::Sprite>("rewardSymbol");
    strip->setVisible(reward.has_value());
    // The exchange stores the new id while comparing the old one, so the strip is rebuilt only
    // when the item changes and not on each tick. As the id is stored before the callback below
    // exists, a redraw from there does not build it again.
    if (!reward || reward->itemId() == std::exchange(mRewardId, reward->itemId())) return;
    mReward = std::make_unique<Rewards>(strip);
    mReward->activateCopied({*reward}, [this] {
        // The panel may have been closed by the time this is called.
        if (mOverlay.isShown()) redraw();
    });
}

void PrivateRoomObjectTooltip::showStore() const
{
    // Tested first, so a device with "google" in its name gets that label whatever the platform
    // check says. Other Android devices get Amazon, the rest Apple.
    const bool isGoogle = ConfigurationManager::device().find("google") != std::string::npos;
    const char* label = isGoogle ? "txtGoogle" : ConfigurationManager::isAndroidDevice() ? "txtAmazon" : "txtApple";
    for (const char* name : {"txtGoogle", "txtAmazon", "txtApple"})
        mClip->find("buyBtn." + std::string(name))->setVisible(std::string_view(name) == label);
}

// A button the frame lacks, or one whose action the owner left empty, is passed over, so owners
// set just the actions they need.
void PrivateRoomObjectTooltip::addButton(const char* name, const Action& action)
{
    const auto button = mClip->find(name);
    if (button && action) mOverlay.onClick(*button, action);
}

} // namespace game
