#pragma once

#include "runtime/data/Json.h"

#include <string>
#include <vector>

namespace game {

// A purchase that the platform's store has made, for the game server to check.
struct PurchaseReport {
    std::string receipt;   // the store's own text
    rt::Json purchaseData; // what else the server needs
    bool sandbox = false;
    std::string store;
    std::string user; // who bought

    // As in the server's answer.
    const std::string& transactionId() const;
};

// The reports that the server hasn't answered yet, kept on the device: the platform's store
// takes the money once and forgets the purchase. An item of the encrypted store each, as receipts
// can be long.
class UnansweredPurchases {
public:
    static std::vector<PurchaseReport> all();
    // False when it is there already.
    static bool add(const PurchaseReport& report);
    static void remove(const std::string& transactionId);
};

} // namespace game
