/*
 * Names the events by which FacebookController tells the rest of the game about requests, posts,
 * ids and payments, and defines classes for some of them, such as those that carry a value. Names
 * such as REQUESTS_READY go out as a plain rt::Event.
 */
#pragma once

#include "runtime/events/Event.h"

namespace game {

struct FacebookEvents {
    // Sent when there are no requests to ask the game server about, or once it has filled in at
    // least one.
    static constexpr const char* REQUESTS_READY = "REQUESTS_READY";
    static constexpr const char* REQUESTS_UPDATED = "REQUESTS_UPDATED";
    static constexpr const char* THIRD_PARTY_ID_READY = "THIRD_PARTY_ID_READY";
    static constexpr const char* REQUESTED_NEIGHBOURS = "REQUESTED_NEIGHBOURS";
    // A finished request for an item sends this; postToWall doesn't.
    static constexpr const char* WALL_POST = "WALL_POST";
    static constexpr const char* FB_ITEM_BOUGHT = "FB_ITEM_BOUGHT";
    static constexpr const char* FB_CREDITS_BALANCE_UPDATE = "FB_CREDITS_BALANCE_UPDATE";
    static constexpr const char* CANT_SEND_ITEM_REQUEST = "CANT_SEND_ITEM_REQUEST";
    static constexpr const char* CLAIM_REQUEST_SUCCEED_EVENT = "CLAIM_REQUEST_SUCCEED_EVENT"; // nobody sends
    static constexpr const char* FB_GAMER_STATUS_UPDATE = "FB_GAMER_STATUS_UPDATE";           // these two
};

class FBItemBoughtEvent : public rt::Event {
public:
    explicit FBItemBoughtEvent(int paidPrice) : Event(FacebookEvents::FB_ITEM_BOUGHT), mPaidPrice(paidPrice) {}
    // The total for the whole order, not the price of one item.
    int paidPrice() const { return mPaidPrice; }

private:
    int mPaidPrice;
};

class FBCreditsBalanceUpdateEvent : public rt::Event {
public:
    explicit FBCreditsBalanceUpdateEvent(double creditsBalance)
        : Event(FacebookEvents::FB_CREDITS_BALANCE_UPDATE), mCreditsBalance(creditsBalance)
    {
    }
    double creditsBalance() const { return mCreditsBalance; }

private:
    double mCreditsBalance;
};

// The item has been asked for today.
class CantSendItemRequestEvent : public rt::Event {
public:
    CantSendItemRequestEvent() : Event(FacebookEvents::CANT_SEND_ITEM_REQUEST) {}
};

} // namespace game
