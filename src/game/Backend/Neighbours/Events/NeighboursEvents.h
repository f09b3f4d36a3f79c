// What neighbours do, on GlobalEvents. The server has no neighbours yet, so nobody raises these.
#pragma once

#include "game/Backend/Neighbours/Data/NeighbourData.h"
#include "runtime/events/Event.h"

namespace game {

// Names the neighbour events and gives three of them a class that carries their data. Each class
// passes its own name to the event base, so a listener for that name knows which class it gets.
// The data are fixed when the event is made and can only be read afterwards. The last two names
// have no class here.
struct NeighboursEvents {
    static constexpr const char* NEIGHBOUR_VISIT = "NEIGHBOUR_VISIT";
    static constexpr const char* NEIGHBOUR_BUILDING_PROTECTED = "NEIGHBOUR_BUILDING_PROTECTED";
    static constexpr const char* NEIGHBOUR_ACTION_POINT_UPDATE = "NEIGHBOUR_ACTION_POINT_UPDATE";
    static constexpr const char* NEIGHBOUR_LIST_UPDATED = "NEIGHBOUR_LIST_UPDATED";               // plain
    static constexpr const char* NEIGHBOUR_VISIT_GIFT_RECEIVED = "NEIGHBOUR_VISIT_GIFT_RECEIVED"; // events
};

class NeighbourVisitedEvent : public rt::Event {
public:
    explicit NeighbourVisitedEvent(NeighbourData neighbour)
        : Event(NeighboursEvents::NEIGHBOUR_VISIT), mNeighbour(std::move(neighbour))
    {
    }
    // Refers to the event's own member: a listener that needs the neighbour after the event is
    // gone must copy it.
    const NeighbourData& neighbour() const { return mNeighbour; }

private:
    NeighbourData mNeighbour;
};

class NeighbourBuildingProtectedEvent : public rt::Event {
public:
    // Both arguments are taken by value and moved in, so a temporary costs no copy. Whether the
    // object exists isn't checked.
    NeighbourBuildingProtectedEvent(NeighbourData neighbour, std::string objectId)
        : Event(NeighboursEvents::NEIGHBOUR_BUILDING_PROTECTED),
          mNeighbour(std::move(neighbour)),
          mObjectId(std::move(objectId))
    {
    }
    const NeighbourData& neighbour() const { return mNeighbour; }
    const std::string& objectId() const { return mObjectId; }

private:
    NeighbourData mNeighbour;
    std::string mObjectId;
};

class NeighbourActionPointsChangeEvent : public rt::Event {
public:
    NeighbourActionPointsChangeEvent(NeighbourData neighbour, int currentCount)
        : Event(NeighboursEvents::NEIGHBOUR_ACTION_POINT_UPDATE),
          mNeighbour(std::move(neighbour)),
          mCurrentCount(currentCount)
    {
    }
    const NeighbourData& neighbour() const { return mNeighbour; }
    // The count as it was passed in, not a difference; it is neither checked nor limited.
    int currentCount() const { return mCurrentCount; }

private:
    NeighbourData mNeighbour;
    int mCurrentCount;
};

} // namespace game
