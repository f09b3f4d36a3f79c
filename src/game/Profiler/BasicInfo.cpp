/*
 * Stacks four text boxes and refreshes them from an enterFrame listener. update() counts each
 * frame, and once at least a second has passed it writes the frame rate and memory readings and
 * starts a new count. The version box is filled separately, as soon as the configuration has a
 * version.
 */
#include "game/Profiler/BasicInfo.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Core.h"
#include "game/Profiler/Memory.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "runtime/Runtime.h"
#include "runtime/data/Text.h"
#include "runtime/display/TextField.h"

#include <cmath>

namespace game {
namespace {

constexpr double PERIOD_MS = 1000;
constexpr std::uint32_t YELLOW = 0xffffcc, RED = 0xffcccc;

} // namespace

BasicInfo::BasicInfo()
    : mVersion(addBox(2, 30, YELLOW, "")),
      mFrameRate(addBox(32, 30, YELLOW, "FPS: ")),
      mMemory(addBox(62, 45, RED, "MEM: ")),
      mGpuMemory(addBox(107, 60, RED, ""))
{
    mGpuMemory->setWidth(150); // its lines are long
    setAlpha(0.3);
    mouseEnabled = mouseChildren = false;
    addEventListener("enterFrame", this, &BasicInfo::update);
}

std::shared_ptr<rt::TextField> BasicInfo::addBox(double top, double height, std::uint32_t background, const char* text)
{
    auto box = std::make_shared<rt::TextField>();
    box->setPosition(2, top);
    box->setWidth(100);
    box->setHeight(height);
    box->setMultiline(true);
    box->setBackground(true, background);
    box->setText(text);
    addChild(box);
    return box;
}

void BasicInfo::update()
{
    ++mFrames;
    const double now = rt::runtime().clock->now();
    if (const double passed = now - mLastUpdate; passed >= PERIOD_MS) {
        // Divided by the time really passed, as a period ends with a frame and can overrun: 31
        // frames in 1,016 ms give 30.5, shown as 31.
        mFrameRate->setText("FPS: " + rt::numberToText(std::round(mFrames * 1000 / passed)));
        // Multiplying by 1000 before rounding keeps three decimals: 1,572,864 bytes show as 1.5.
        mMemory->setText("MB:" + rt::numberToText(std::round(1000 * MemoryUse::now().process / 1'048'576) / 1000));
        mGpuMemory->setText(HardwareRoomDisplay::stats.toString());
        mLastUpdate = now;
        mFrames = 0;
    }
    // The configuration may arrive later than the panel, so this is tried each frame until the box
    // has text.
    if (mVersion->text().empty() && Core::configuration() && !Core::configuration()->version().empty())
        mVersion->setText("Version : " + Core::configuration()->version());
}

} // namespace game
