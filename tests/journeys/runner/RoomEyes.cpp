/*
 * Finds the point of the screen where a tap reaches a given object of the room. placeInRoom first
 * drags the room until the object is near the middle, then placeOnScreen probes the screen point
 * by point and asks the room what lies there, so covered parts of the object don't count. Names
 * that begin with "panel." go to the buttons of the panels instead and cause no drag. A missing
 * room, object or button ends in a Problem. helpInRoom needs no place: it calls the object
 * directly.
 */
#include "RoomEyes.h"

#include "Words.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Neighbours/Data/NInteractionData.h"
#include "game/Components/RoomManagementComp/Objects/BaseRoomObject.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Controllers/AvatarManager.h"
#include "game/Renderer/HWToolTip.h"
#include "runtime/Runtime.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <vector>

namespace journey {
namespace {

// An object narrower than this can slip between the places. It is also the least movement that
// placeInRoom takes for a successful drag.
constexpr int STEP = 6; // pixels between the places that are looked at

rt::Point screen() { return {rt::runtime().stage->stageWidth(), rt::runtime().stage->stageHeight()}; }

game::RoomDisplayManager& room()
{
    game::RoomDisplayManager* room = game::AppKernel::room();
    // A room that has no data yet counts as none.
    if (!room || !room->currentRoomData()) throw Problem("there is no room yet");
    return *room;
}

std::shared_ptr<game::BaseRoomObject> objectInRoom(const std::string& name)
{
    // Something of this name that isn't a BaseRoomObject is treated as missing too.
    auto object = std::dynamic_pointer_cast<game::BaseRoomObject>(room().getRoomObject(name));
    if (!object) throw Problem("the room has no object '" + name + "'");
    return object;
}

// In the middle of what can be seen of the object, and nothing is in front of it there.
std::optional<rt::Point> placeOnScreen(const game::BaseRoomObject& object)
{
    std::vector<rt::Point> hits;
    rt::Point sum;
    for (int y = STEP; y < screen().y; y += STEP)
        for (int x = STEP; x < screen().x; x += STEP) {
            const rt::Point point{static_cast<double>(x), static_cast<double>(y)};
            if (room().objectAt(point).get() != &object) continue;
            hits.push_back(point);
            sum = {sum.x + x, sum.y + y};
        }
    if (hits.empty()) return {};
    const auto count = static_cast<double>(hits.size());
    // The mean itself may lie in a gap or on another object, so the hit nearest to it is taken:
    // hits at x 6, 12 and 60 in one row have their mean at 26, and 12 is chosen.
    return *std::ranges::min_element(
        hits, {}, [&](rt::Point hit) { return std::hypot(hit.x - sum.x / count, hit.y - sum.y / count); });
}

// By at most a third of the screen.
void dragTowardsMiddle(Hands& hands, rt::Point place)
{
    const rt::Point middle{screen().x / 2, screen().y / 2};
    // On a screen 900 wide an object at x 850 is 400 right of the middle; the finger goes 300 to
    // the left, from 450 to 150, and the next try does the rest.
    const auto limited = [](double distance, double size) { return std::clamp(distance, -size / 3, size / 3); };
    hands.drag(middle, {middle.x + limited(middle.x - place.x, screen().x),
                        middle.y + limited(middle.y - place.y, screen().y)});
}

rt::Point buttonOfPanel(const std::string& number)
{
    room(); // panels lie over it
    const auto buttons = buttonsOfPanels();
    for (std::size_t i = 0; i < buttons.size(); ++i)
        if (number == std::to_string(i + 1)) return buttons[i];
    throw Problem("the panels over the room have no button " + number);
}

} // namespace

std::vector<rt::Point> buttonsOfPanels()
{
    using Display = game::HardwareRoomDisplay;
    // The order is by layer, then by panel, then the panel's own. The numbers in "panel.2" and the
    // pupil's choice of a button to set things down rest on it.
    std::vector<rt::Point> all;
    if (!Display::instance()) return all;
    for (int layer = Display::LAYER_0; layer <= Display::LAYER_MAX; ++layer)
        for (const game::IHWRenderable* item : *Display::instance()->overlayItems(layer))
            if (const auto* panel = dynamic_cast<const game::HWToolTip*>(item))
                for (const rt::Point button : panel->buttonsOnStage()) all.push_back(button);
    return all;
}

void helpInRoom(const std::string& object, const std::string& action)
{
    const game::NInteractionData help(
        "neighbour",
        rt::Json::object({{"actionId", "help1"}, {"actionType", action}, {"rewardable", 1}, {"complete", 0}}));
    // The local player is passed as the one who interacts; it is the data that makes this a
    // neighbour's help.
    objectInRoom(object)->interactByNeighbor(game::AppKernel::avatarManager()->localPlayer(), help);
}

rt::Point placeInRoom(Hands& hands, const std::string& name)
{
    constexpr std::string_view PANEL = "panel.";
    if (name.starts_with(PANEL)) return buttonOfPanel(name.substr(PANEL.size()));
    const auto object = objectInRoom(name);
    constexpr int TRIES = 8;
    // Ends when the object is central, when the room no longer moves, or after eight drags. In
    // each case the search below still runs, since an object at the room's edge can be in full
    // view.
    for (int i = 0; i < TRIES; ++i) {
        const rt::Point before = object->localToGlobal({0, 0});
        // Within a sixth of the screen to either side of the middle: on a width of 900, between
        // 300 and 600.
        const bool isCentral = std::abs(before.x - screen().x / 2) < screen().x / 6 &&
                               std::abs(before.y - screen().y / 2) < screen().y / 6;
        if (isCentral) break;
        dragTowardsMiddle(hands, before);
        const rt::Point after = object->localToGlobal({0, 0});
        if (std::hypot(after.x - before.x, after.y - before.y) < STEP) break; // the room ends here
    }
    const auto place = placeOnScreen(*object);
    if (!place) throw Problem("the object '" + name + "' can't be seen");
    return *place;
}

} // namespace journey
