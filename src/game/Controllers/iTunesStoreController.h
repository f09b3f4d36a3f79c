#pragma once

#include "runtime/events/Owner.h"

#include <string>

namespace rt {
class Service;
class ServiceEvent;
} // namespace rt

namespace game {

class PurchaseRequestEvent;

// Sells through a store kit that the application has been given.
class iTunesStoreController : public rt::Owner {
public:
    explicit iTunesStoreController(rt::Service& storeKit);

private:
    void onInit();
    void onPurchaseRequest(PurchaseRequestEvent& event);
    void onProductDetails(rt::ServiceEvent& event);
    void onProductDetailsFailed();
    void onPurchased(rt::ServiceEvent& event);
    void onCancelled(rt::ServiceEvent& event);
    void onFailed(rt::ServiceEvent& event);

    rt::Service& mStoreKit;
};

} // namespace game
