#pragma once

#include "runtime/data/Json.h"

#include <map>
#include <string>
#include <tuple>

namespace game {

// What the server has saved of conditions, each named by its quest and the places of goal and
// condition.
class SavedConditions {
public:
    struct Entry {
        bool isComplete = false;
        rt::Json extraData; // null when there is none
    };
    using Key = std::tuple<std::string, unsigned, unsigned>;

    SavedConditions() = default;
    explicit SavedConditions(const rt::Json& list);

    const std::map<Key, Entry>& entries() const { return mEntries; }
    const rt::Json* findExtraData(const Key& key) const; // null when there is none

private:
    std::map<Key, Entry> mEntries;
};

} // namespace game
