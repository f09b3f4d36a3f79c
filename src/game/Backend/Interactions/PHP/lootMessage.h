/*
 * Reads loot out of a server reply on demand: nothing is cached, so each call to lootList walks
 * the JSON again and returns a list of its own.
 */
#pragma once

#include "game/Backend/Interactions/Data/LootEntry.h"
#include "game/Backend/PHPBaseReply.h"
#include "game/utils/BaseJsonContainer.h"

#include <vector>

namespace game {

// What a step, a harvest or a craft has brought.
class lootMessage : public PHPBaseReply {
public:
    using PHPBaseReply::PHPBaseReply;
    std::vector<LootEntry> lootList() const
    {
        std::vector<LootEntry> list;
        for (const rt::Json& entry : dataObject()["lootList"].items())
            list.push_back({entry["lootId"].asText(), BaseJsonContainer::toNumber(entry["lootCount"]),
                            entry["objectId"].asText()});
        return list;
    }
    // Returned by reference, so copy the text if it must outlive the reply.
    const std::string& objectId() const { return dataObject()["objectId"].asText(); }
    const std::string& roomName() const { return dataObject()["roomName"].asText(); }
};

} // namespace game
