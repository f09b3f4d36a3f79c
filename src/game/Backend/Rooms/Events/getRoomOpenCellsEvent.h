#pragma once

#include "game/Backend/BaseEvent.h"
#include "runtime/display/Geometry.h"

#include <string_view>
#include <vector>

namespace game {

// Which gloom cells of the room are open. Both values are empty when the room has none.
class getRoomOpenCellsEvent : public BaseEvent {
public:
    // `openCells`: "3x0,4x0", column and row.
    getRoomOpenCellsEvent(std::string_view openCells, std::string errorCode, std::string username);

    const std::string& username() const { return mUsername; }
    const std::vector<rt::Point>& openCells() const { return mOpenCells; }

private:
    std::string mUsername;
    std::vector<rt::Point> mOpenCells;
};

} // namespace game
