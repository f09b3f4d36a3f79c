/*
 * A read-only view of one offer, pairing what the buyer receives, an id with a count, with what is
 * paid for it.
 */
#pragma once

#include <string>

namespace game {

// One offer of such a store.
class IHardCurrencyStoreItemData {
public:
    virtual ~IHardCurrencyStoreItemData() = default;
    virtual const std::string& storeItemId() const = 0;
    virtual const std::string& rewardId() const = 0;
    virtual unsigned rewardCount() const = 0;
    virtual const std::string& payItemId() const = 0;
    virtual double payAmount() const = 0;
    virtual double localCurrencyPayAmount() const = 0;
};

} // namespace game
