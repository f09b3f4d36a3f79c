/*
 * Tells listeners which building item has been finished. InteractionsManager dispatches it after
 * the upgrade request, under a name kept in the class itself.
 */
#pragma once

#include "runtime/events/Event.h"

namespace game {

// A building has been finished.
class FinishBuildingEvent : public rt::Event {
public:
    static constexpr const char* FINISH_BUILDING = "FINISH_BUILDING";

    explicit FinishBuildingEvent(std::string itemId) : Event(FINISH_BUILDING), mItemId(std::move(itemId)) {}
    const std::string& itemId() const { return mItemId; }

private:
    std::string mItemId;
};

} // namespace game
