/*
 * Plays at random: a draw picks the deed, further draws pick the points, and the deed is logged
 * before the hands carry it out. The points come from the stage, the buttons on show, the room or
 * the open window, and the choosers fall back on one another when there is nothing to aim at. The
 * draws share one generator, so the same seed repeats a walk only as long as the order of the
 * draws and the state of the game are the same.
 */
#include "Wanderer.h"

#include "RoomEyes.h"

#include "game/Application/AppKernel.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "runtime/data/Text.h"
#include "runtime/loop/Log.h"

namespace journey {
namespace {

// Goes down the display tree and keeps the middle of what listens for clicks. A hidden or fully
// transparent parent hides its whole branch, but a container whose own middle is off the screen is
// still searched.
void collectButtons(const rt::DisplayObjectContainer& parent, std::vector<rt::Point>& middles, const rt::Rect& screen)
{
    for (const auto& child : parent.children()) {
        if (!child->visible() || child->alpha() <= 0) continue;
        const rt::Rect bounds = child->getBounds(nullptr);
        const rt::Point middle{bounds.x + bounds.width / 2, bounds.y + bounds.height / 2};
        if (child->hasEventListener(rt::MouseEvent::CLICK) && screen.contains(middle)) middles.push_back(middle);
        if (const auto* container = dynamic_cast<const rt::DisplayObjectContainer*>(child.get()))
            collectButtons(*container, middles, screen);
    }
}

std::string text(rt::Point point) { return rt::numberToText(point.x) + "," + rt::numberToText(point.y); }

} // namespace

Wanderer::Wanderer(Hands& hands, rt::Stage& stage, std::seed_seq& seed) : mHands(hands), mStage(stage), mDice(seed) {}

rt::Point Wanderer::anywhere() { return inside({0, 0, mStage.stageWidth(), mStage.stageHeight()}); }

rt::Point Wanderer::inside(const rt::Rect& area)
{
    // Braces draw x before y, which a repeatable walk needs. The limit is part of the range, so an
    // area 100 wide gives offsets 0 to 100.
    return {area.x + upTo(static_cast<int>(area.width)), area.y + upTo(static_cast<int>(area.height))};
}

rt::Point Wanderer::button()
{
    std::vector<rt::Point> middles = buttonsOfPanels();
    collectButtons(mStage, middles, {0, 0, mStage.stageWidth(), mStage.stageHeight()});
    // The last index is size - 1 because upTo includes its limit; an empty list would make that
    // -1, hence the way out.
    return middles.empty() ? anywhere() : middles[static_cast<std::size_t>(upTo(static_cast<int>(middles.size()) - 1))];
}

rt::Point Wanderer::thing()
{
    rt::Point point = anywhere();
    constexpr int LOOKS = 40;
    const auto* room = game::AppKernel::room();
    // Draws again at most 40 times, so the last point may still hit nothing. Without a loaded room
    // the first point stands.
    for (int i = 0; i < LOOKS && room && room->roomLoaded() && !room->objectAt(point); ++i) point = anywhere();
    return point;
}

rt::Point Wanderer::window()
{
    const auto window = game::ModalDialogsManager::activeModal();
    if (!window) return thing();
    constexpr double BESIDE = 20;
    const rt::Rect bounds = window->getBounds(nullptr);
    return inside({bounds.x - BESIDE, bounds.y - BESIDE, bounds.width + 2 * BESIDE, bounds.height + 2 * BESIDE});
}

void Wanderer::act()
{
    constexpr int KINDS = 12;
    // Draws 0 to 11: 8 to 11 fall to the default, so a third of the deeds go to buttons.
    switch (upTo(KINDS - 1)) {
    case 0: return key("back");
    case 1: return drag(anywhere());
    case 2: return drag(thing());
    case 3: return tap(anywhere());
    case 4: return tap(window());
    case 5: return tap(thing());
    case 6:
    case 7: return tap(thing(), 2); // to look, and to act
    default: return tap(button());
    }
}

void Wanderer::tap(rt::Point point, int times)
{
    for (; times > 0; --times) {
        rt::log("wanderer taps " + text(point));
        mHands.tap(point);
    }
}

void Wanderer::drag(rt::Point from)
{
    const rt::Point to = anywhere();
    rt::log("wanderer drags " + text(from) + " to " + text(to));
    mHands.drag(from, to);
}

void Wanderer::key(const char* name)
{
    rt::log(std::string("wanderer presses ") + name);
    mHands.key(name);
}

double Wanderer::pauseMs()
{
    constexpr int SHORT_MS = 700, LONG_MS = 4000;
    // One pause in five is drawn from 0 to 4000 ms, the others from 0 to 700 ms, about 680 ms on
    // average.
    return upTo(4) == 0 ? upTo(LONG_MS) : upTo(SHORT_MS);
}

} // namespace journey
