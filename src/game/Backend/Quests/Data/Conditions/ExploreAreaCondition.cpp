/*
 * Decides whether a cell of the safehouse is free of gloom. measure() asks the rooms manager what
 * is already open, while listen() follows two events: one for a single explored cell and one with
 * a player's whole list of open cells. Cells are compared as text, in the form that cellIdOf()
 * writes.
 */
#include "game/Backend/Quests/Data/Conditions/ExploreAreaCondition.h"

#include "content/Rooms.h"
#include "content/Rules.h"
#include "game/Backend/Authentication/AuthenticationManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Backend/Rooms/Events/GloomAreaExplorationEvent.h"
#include "game/Backend/Rooms/Events/RoomEvents.h"
#include "game/Backend/Rooms/Events/getRoomOpenCellsEvent.h"
#include "game/Backend/Rooms/RoomsManager.h"

#include <algorithm>

namespace game {
namespace {

// A cell at column 12, row 7 gives "12x7". The casts matter, as std::to_string would write
// decimals for a floating-point number and the text would match no id.
std::string cellIdOf(const rt::Point& cell)
{
    return std::to_string(static_cast<int>(cell.x)) + "x" + std::to_string(static_cast<int>(cell.y));
}

} // namespace

void ExploreAreaCondition::measure()
{
    RoomsManager& rooms = *Core::rooms();
    const RoomData* home = rooms.getRoomData(content::SAFEHOUSE);
    // A cell size of 0 means that there is no gloom to clear, so the goal is met at once. If the
    // room's data isn't there, this is false and the cell itself is asked about.
    const bool hasNoGloom = home && home->cellSize() == 0;
    if (hasNoGloom || rooms.isCellOpen(cellId()) || rooms.wasCellCleared(cellId())) setCurrentStep(totalSteps());
}

void ExploreAreaCondition::listen()
{
    hear<GloomAreaExplorationEvent>(Core::rooms(), GloomAreaExplorationEvent::ON_GLOOM_AREA_EXPLORED,
                                    [this](const GloomAreaExplorationEvent& event) {
                                        if (cellId() == ANY || cellId() == event.cellId()) markComplete();
                                    });
    hear<getRoomOpenCellsEvent>(Core::rooms(), RoomEvents::ROOM_OPEN_CELLS_NOTIFICATION,
                                [this](const getRoomOpenCellsEvent& event) { onOpenCells(event); });
}

void ExploreAreaCondition::onOpenCells(const getRoomOpenCellsEvent& event)
{
    // The list can be that of another player's safehouse, which says nothing about this goal.
    if (event.username() != Core::authentication()->getUsername()) return;
    const std::vector<rt::Point>& open = event.openCells();
    // Enough open cells meet the goal whichever cell it names. A goal for ANY can be met here only
    // in this way, because cellIdOf() never gives "ANY".
    if (open.size() >= content::CELLS_THAT_MEET_ANY_GOAL || std::ranges::find(open, cellId(), cellIdOf) != open.end())
        markComplete();
}

} // namespace game
