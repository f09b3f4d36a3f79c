#pragma once

#include <any>
#include <concepts>
#include <memory>
#include <string>

namespace game {

// What one entry of a list stands for: any kind of record, or a text, and the id under which the
// list knows it. Ids are unique in a list.
class ItemObject {
public:
    ItemObject(std::string text) : mItemId(std::move(text)) {}
    // The record must outlive the list's use of it.
    template <class Record>
    requires requires(Record& record) { std::string(record.itemId()); }
    ItemObject(Record* record) : mItemId(record->itemId()), mRecord(record) {}

    const std::string& itemId() const { return mItemId; }
    // The record by the very type it was given as, "const" included; throws for any other.
    template <class Record>
    Record* as() const
    {
        return std::any_cast<Record*>(mRecord);
    }

    bool operator==(const ItemObject& other) const { return mItemId == other.mItemId; }

private:
    std::string mItemId;
    std::any mRecord;
};

} // namespace game
