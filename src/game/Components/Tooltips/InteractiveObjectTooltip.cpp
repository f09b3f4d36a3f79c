/*
 * Shows an object's title, activity, cost and progress, or the time until it can be used again.
 * The setters write into a clip, and updateDisplay sizes the background to the texts. What the
 * player sees in the room is a panel copied from that clip by showCopy, so updateDisplay copies it
 * again whenever a panel exists. A countdown refreshes the waiting time through the same path.
 */
#include "game/Components/Tooltips/InteractiveObjectTooltip.h"

#include "game/Application/AppKernel.h"
#include "game/Application/StringTable.h"
#include "game/Application/StringsTranslator.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Components/RoomManagementComp/Objects/InteractiveObject.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Renderer/HWPanel.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/Runtime.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

#include <algorithm>
#include <cmath>

namespace game {
namespace {

// In units of the drawing.
constexpr double TEXT_SPACE_X = 30;
constexpr double HEIGHT_NO_STEP_COUNT_TEXT = 47;
constexpr double HEIGHT_WITH_STEP_COUNT_TEXT = 64;
constexpr double COUNT_MARGIN = 10;
// Milliseconds, the unit of the clock and of the countdown.
constexpr double SECOND = 1000;
constexpr double BELOW_EDGE = 53; // pixels of the screen, for an object at the room's edge

} // namespace

// The width and the energy bar's position are recorded as drawn, since updateDisplay works out
// each later layout from them.
InteractiveObjectTooltip::InteractiveObjectTooltip(const InteractiveObject& object)
    : mAttachedObject(object),
      mClip(Symbols::getSymbol("IOTooltipSymbol", true)),
      mBackground(mClip->find<rt::MovieClip>("background")),
      mEnergyBar(mClip->find<rt::MovieClip>("TFContainer.energyBar")),
      mTitle(mClip->find<rt::TextField>("TFContainer.titleName")),
      mActivity(mClip->find<rt::TextField>("TFContainer.activityName")),
      mStepsCount(mClip->find<rt::TextField>("stepsCount")),
      mEnergyCount(mEnergyBar->find<rt::TextField>("energyCount")),
      mDefaultWidth(mBackground->width()),
      mDefaultEnergyX(mEnergyBar->x()),
      mCountdown(*rt::runtime().loop, SECOND)
{
    mCountdown.onTick(this, [this] { showTimeLeft(); });
    for (rt::TextField* field : {mTitle.get(), mActivity.get(), mStepsCount.get(), mEnergyCount.get()})
        Utilities::setDefaultTextFieldStyle(field);
    mTitle->setAutoSize("center");
    mActivity->setAutoSize("center");
    mEnergyBar->setVisible(false);
    mClip->addEventListener("addedToStage", this, &InteractiveObjectTooltip::onAddedToStage);
    mClip->addEventListener("removedFromStage", this, &InteractiveObjectTooltip::onRemovedFromStage);
}

InteractiveObjectTooltip::~InteractiveObjectTooltip() = default;

void InteractiveObjectTooltip::setTitle(const std::string& title) { mTitle->setText(title); }

// Changes the text alone, like setTitle and setEnergy; the background follows at the next
// updateDisplay, which setProgress calls.
void InteractiveObjectTooltip::setActivity(const std::string& activity)
{
    mActivity->setText(StringsTranslator::getString(StringTable::TO) + " " + activity);
}

void InteractiveObjectTooltip::setEnergy(const std::string& costItemId, double count)
{
    mEnergyBar->setVisible(true);
    // Fractions are cut off, so 2.9 is shown as 2.
    mEnergyCount->setText(std::to_string(static_cast<int>(count)));
    if (const auto symbol = mEnergyBar->find<rt::MovieClip>("costSymbol"); symbol && symbol->hasLabel(costItemId))
        symbol->gotoAndStop(costItemId);
}

void InteractiveObjectTooltip::setProgress(int current, int total)
{
    // A single step needs no count. Hiding the field also makes updateDisplay choose the lower
    // background.
    mStepsCount->setVisible(total != 1);
    mStepsCount->setText(
        StringsTranslator::getString(StringTable::IO_TOOLTIP_STEPS_COUNT, {{"STEP", current}, {"TOTAL", total}}));
    updateDisplay();
}

void InteractiveObjectTooltip::setTimeToReset(double time)
{
    mTimeToReset = time;
    // Stopped even for a time already past, or an earlier countdown would go on overwriting the
    // activity.
    mCountdown.stop();
    if (time <= rt::runtime().clock->now()) return;
    mEnergyBar->setVisible(false);
    mStepsCount->setVisible(false);
    showTimeLeft();
    mCountdown.start();
}

// In whole minutes, and in seconds at the end.
void InteractiveObjectTooltip::showTimeLeft()
{
    // Rounded up and held at 1 or more, so 1200 ms give 2 seconds, and a late tick shows 1 instead
    // of zero or less.
    int seconds = std::max(1, static_cast<int>(std::ceil((mTimeToReset - rt::runtime().clock->now()) / SECOND)));
    // Rounds up to full minutes: 61 becomes 120, while 120 stays 120 and 60 isn't touched.
    if (seconds > 60) seconds = (seconds + 59) / 60 * 60;
    std::string time = Utilities::convertSecondsToTimeDisplay(seconds);
    time.pop_back(); // a blank
    const std::string text = StringsTranslator::getString(StringTable::IO_TOOLTIP_TIME_TO_RESET, {{"TIME", time}});
    // The countdown ticks each second, but minutes change rarely; leaving here spares a new layout
    // and a new panel.
    if (mActivity->text() == text) return;
    mActivity->setText(text);
    updateDisplay();
}

void InteractiveObjectTooltip::updateDisplay()
{
    using Device = ConfigurationManager;
    const double scale = Device::deviceScaleFactor();
    const double textWidth = std::max(mTitle->textWidth(), mActivity->textWidth());
    // The background grows beyond its drawn width but doesn't shrink below it.
    const double width = std::trunc(std::max(textWidth + Device::getValueForDevice(TEXT_SPACE_X), mDefaultWidth));
    const double height =
        Device::getValueForDevice(mStepsCount->visible() ? HEIGHT_WITH_STEP_COUNT_TEXT : HEIGHT_NO_STEP_COUNT_TEXT);
    mBackground->setWidth(width);
    mBackground->setHeight(height);
    // Half of the growth keeps the bar in the middle: from 120 to 180 wide, it moves 30 to the
    // right.
    mEnergyBar->setX(mDefaultEnergyX + (width - mDefaultWidth) * 0.5);
    if (const auto back = mEnergyBar->find("energyBack"))
        back->setWidth(mEnergyCount->textWidth() + 2 * COUNT_MARGIN * scale);
    // The texts start a margin below the top of a background that reaches up from the origin: a
    // height of 47 and a margin of 10 give -37.
    mClip->getChildByName("TFContainer")->setY(Device::getValueForDevice(COUNT_MARGIN) - height);
    if (mCopy) showCopy(true);
}

void InteractiveObjectTooltip::showCopy(bool isShown)
{
    // The old panel goes first, and the clip stays visible until the new one is made. Afterwards
    // it is hidden, so that it isn't seen beside its copy.
    mCopy.reset();
    mClip->setVisible(true); // hidden, it would be copied as nothing
    if (!isShown) return;
    mCopy = std::make_unique<HWPanel>(*mClip, HardwareRoomDisplay::LAYER_TOOL_TIPS, place());
    mCopy->RegisterOnMouseClick([this] {
        // The local copy keeps the function alive while it runs, even if mClickHandler is
        // destroyed or replaced meanwhile.
        const auto handler = mClickHandler; // it may end this tooltip
        if (handler) handler();
    });
    mClip->setVisible(false);
}

rt::Point InteractiveObjectTooltip::place() const
{
    const RoomDisplayManager& room = *AppKernel::room();
    const rt::Rect bounds = mClip->localBounds();
    if (mAttachedObject.isCharacter()) {
        // A character without a tile is treated as standing at the point 0, 0.
        const rt::Point tile = room.getWorldRoomPoint(mAttachedObject.tilePoint().value_or(rt::Point{}));
        return {tile.x, tile.y - mAttachedObject.height() + bounds.height / 2};
    }
    // This is the top left corner, centred over the object: at x 100 with a width of 60, a tooltip
    // 100 wide starts at 80.
    rt::Point place{mAttachedObject.WorldPosX() + (mAttachedObject.width() - bounds.width) / 2,
                    mAttachedObject.drawnY() + mAttachedObject.extraItemLocator()->y() - bounds.height};
    if (!room.isWorldPointInBounds(place)) {
        place = room.clampWorldPoint(place);
        // Divided by the scale to keep the same distance on the screen: at a scale of 0.5, 53
        // pixels are 106 units of the room.
        place.y += BELOW_EDGE / HardwareRoomDisplay::instance()->worldScale;
    }
    // Turns the corner into the middle of the lower edge, so the tooltip from 80 with a width of
    // 100 is placed by x 130.
    return {place.x + bounds.width / 2, place.y + bounds.height};
}

} // namespace game
