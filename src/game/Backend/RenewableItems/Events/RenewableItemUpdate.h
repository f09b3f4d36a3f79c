/*
 * Carries a snapshot of one renewable item to its listeners: the event's name, and an event whose
 * values are set in the constructor and only read afterwards.
 */
#pragma once

#include "runtime/events/Event.h"

namespace game {

class RenewableItemsEvents {
public:
    static constexpr const char* REWNEWABLE_ITEM_UPDATE = "REWNEWABLE_ITEM_UPDATE";
};

// Once a second for each item that comes back over time.
class RenewableItemUpdate : public rt::Event {
public:
    RenewableItemUpdate(std::string itemType, unsigned currentValue, unsigned maxValue, unsigned valueAdded,
                        unsigned timeLeftForRenewal)
        : Event(RenewableItemsEvents::REWNEWABLE_ITEM_UPDATE),
          mItemType(std::move(itemType)),
          mCurrentValue(currentValue),
          mMaxValue(maxValue),
          mValueAdded(valueAdded),
          mTimeLeftForRenewal(timeLeftForRenewal)
    {
    }
    const std::string& itemType() const { return mItemType; } // the item's id
    unsigned currentValue() const { return mCurrentValue; }
    unsigned maxValue() const { return mMaxValue; }
    // The manager passes the rule's amount, even when the item is full or the maximum cuts a
    // renewal short.
    unsigned valueAdded() const { return mValueAdded; }                 // by each renewal
    // Rounded down, so 4999 ms left gives 4; a pass that renews the item reports 0.
    unsigned timeLeftForRenewal() const { return mTimeLeftForRenewal; } // whole seconds

private:
    std::string mItemType;
    unsigned mCurrentValue, mMaxValue, mValueAdded, mTimeLeftForRenewal;
};

} // namespace game
