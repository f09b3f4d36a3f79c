/*
 * Parses the server's text of open gloom cells into points for the listeners of the rooms manager.
 */
#include "game/Backend/Rooms/Events/getRoomOpenCellsEvent.h"

#include "game/Backend/Rooms/Events/RoomEvents.h"
#include "game/utils/BaseJsonContainer.h"
#include "runtime/data/Text.h"

namespace game {

getRoomOpenCellsEvent::getRoomOpenCellsEvent(std::string_view openCells, std::string errorCode, std::string username)
    : BaseEvent(RoomEvents::ROOM_OPEN_CELLS_NOTIFICATION, std::move(errorCode))
{
    // The user name stays empty too, so such an event doesn't tell whose room it was.
    if (openCells.empty()) return;
    mUsername = std::move(username);
    for (const std::string& cell : rt::split(openCells, ",")) {
        std::vector<std::string> parts = rt::split(cell, "x"); // a version may follow
        // "3x0x2" splits into three parts, of which 3 and 0 are kept; "3" gains an empty second
        // part, so that parts[1] can be read below.
        parts.resize(2);
        const auto number = [](const std::string& part) { return static_cast<double>(BaseJsonContainer::toInt(part)); };
        mOpenCells.push_back({number(parts[0]), number(parts[1])});
    }
}

} // namespace game
