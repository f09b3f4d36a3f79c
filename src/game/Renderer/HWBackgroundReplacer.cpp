/*
 * Swaps a clip of the display tree for a GPU copy on a screen layer and back. The copy needs the
 * clip on the stage, so activate may come before it exists: mIsActive then records the wish, and
 * makeCopy carries it out through replace.
 */
#include "game/Renderer/HWBackgroundReplacer.h"

#include "game/Renderer/HardwareRoomDisplay.h"
#include "runtime/Runtime.h"
#include "runtime/display/DisplayObject.h"

namespace game {
namespace {

constexpr double REMOVE_DELAY = 100; // ms
constexpr const char* ADDED_TO_STAGE = "addedToStage";

} // namespace

HWBackgroundReplacer::HWBackgroundReplacer(std::shared_ptr<rt::DisplayObject> container, int layer, bool autoScale)
    : mBackgroundMC(std::move(container)), mLayer(layer), mAutoScale(autoScale)
{
    if (mBackgroundMC->stage())
        makeCopy();
    else
        mBackgroundMC->addEventListener(ADDED_TO_STAGE, this, &HWBackgroundReplacer::makeCopy);
}

HWBackgroundReplacer::~HWBackgroundReplacer() = default;

void HWBackgroundReplacer::makeCopy()
{
    // One copy is enough; without this, adding the clip to the stage again would make another.
    mBackgroundMC->removeEventListener(ADDED_TO_STAGE, this, &HWBackgroundReplacer::makeCopy);
    mBackgroundHW = std::make_unique<HWDispayObject>(*mBackgroundMC, std::nullopt, mAutoScale);
    const rt::Rect bounds = mBackgroundMC->localBounds();
    // The copy's own corner is the top left of the drawing, not the clip's origin, so that corner
    // is what gets converted.
    const rt::Point corner = mBackgroundMC->localToGlobal({bounds.x, bounds.y});
    mBackgroundHW->setPos(corner.x, corner.y);
    if (mIsActive) replace();
}

void HWBackgroundReplacer::replace()
{
    mBackgroundHW->setRenderEnabled(true); // whoever closed the last window may have left it off
    HardwareRoomDisplay::instance()->ScreenObjects().addObjectToLayer(mBackgroundHW.get(), mLayer);
    mBackgroundMC->setVisible(false);
}

void HWBackgroundReplacer::activate()
{
    // Any removal this schedules finds mIsActive true again when it runs.
    deactivate();
    mIsActive = true;
    if (mBackgroundHW) replace();
}

void HWBackgroundReplacer::deactivate()
{
    if (!mIsActive) return;
    mIsActive = false;
    mBackgroundMC->setVisible(true);
    rt::runtime().loop->after(REMOVE_DELAY, this, [this] {
        // Checked when the delay ends, not when it starts, so an activation within those 100 ms
        // keeps the copy on its layer.
        if (!mIsActive && mBackgroundHW)
            HardwareRoomDisplay::instance()->ScreenObjects().removeObjectFromLayer(mBackgroundHW.get(), mLayer);
    });
}

void HWBackgroundReplacer::dispose()
{
    deactivate();
    mBackgroundMC->removeEventListener(ADDED_TO_STAGE, this, &HWBackgroundReplacer::makeCopy);
    mBackgroundHW.reset();
}

} // namespace game
