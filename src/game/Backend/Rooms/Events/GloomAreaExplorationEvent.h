/*
 * Tells listeners which cell of which room the player has just uncovered;
 * RoomsManager::requestUncoverGloomedCell dispatches it as soon as the command is handed to
 * PHPLayer, without waiting for the server's answer.
 */
#pragma once

#include "runtime/events/Event.h"

namespace game {

// The player has uncovered a gloom cell.
class GloomAreaExplorationEvent : public rt::Event {
public:
    static constexpr const char* ON_GLOOM_AREA_EXPLORED = "ON_GLOOM_AREA_EXPLORED";

    GloomAreaExplorationEvent(std::string roomName, std::string cellId)
        : Event(ON_GLOOM_AREA_EXPLORED), mRoomName(std::move(roomName)), mCellId(std::move(cellId))
    {
    }
    const std::string& roomName() const { return mRoomName; }
    const std::string& cellId() const { return mCellId; }

private:
    std::string mRoomName;
    std::string mCellId;
};

} // namespace game
