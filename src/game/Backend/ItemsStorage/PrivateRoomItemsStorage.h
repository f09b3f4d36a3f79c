#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

namespace game {

class IOwnedItem;

// The player's own buildings that are in storage, each with the id under which the server
// knows it.
class PrivateRoomItemsStorage {
public:
    void addItem(const std::string& itemId, const std::string& objectId) { mObjects[itemId].insert(objectId); }
    // Takes one out and gives its object id; empty when there is none.
    std::string removeItem(const std::string& itemId);
    unsigned getItemCount(const std::string& itemId) const;
    // Also those whose last building has been taken out, with a count of 0.
    std::vector<std::shared_ptr<const IOwnedItem>> getOwnedItems() const;

private:
    std::map<std::string, std::set<std::string>> mObjects; // object ids by item id
};

} // namespace game
