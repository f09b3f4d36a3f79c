#pragma once

#include "runtime/data/Json.h"

#include <string>

namespace game {

// A gift or an invitation that waits for the player's answer.
struct AppRequests {
    static constexpr const char* NEIGHBOR_REQUEST_TYPE = "Neighbour";
    static constexpr const char* GIFT_REQUEST_TYPE = "Gift";

    explicit AppRequests(const rt::Json& graph)
        : fromId(graph["from"]["id"].asText()),
          fromName(graph["from"]["name"].asText()),
          message(graph["message"].asText())
    {
    }
    std::string fromId, fromName, message;
    std::string type, itemId; // these come from the game server
    int count = 0;
};

} // namespace game
