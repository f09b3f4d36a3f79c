#pragma once

#include "runtime/events/Event.h"

namespace game {

// How a purchase at the platform's store is going. Its success is the game server's to tell,
// see PurchaseResultEvent.
class InAppPurchaseStatusEvent : public rt::Event {
public:
    static constexpr const char* IN_APP_PURCHASE_STATUS_CHANGE = "IN_APP_PURCHASE_STATUS_CHANGE";
    static constexpr const char* STATUS_START_PURCHASE = "STATUS_START_PURCHASE";
    static constexpr const char* STATUS_CANCEL_PURCHASE = "STATUS_CANCEL_PURCHASE";
    static constexpr const char* STATUS_FAILED_PURCHASE = "STATUS_FAILED_PURCHASE";

    explicit InAppPurchaseStatusEvent(std::string status_)
        : Event(IN_APP_PURCHASE_STATUS_CHANGE), status(std::move(status_))
    {
    }
    const std::string status;
};

} // namespace game
