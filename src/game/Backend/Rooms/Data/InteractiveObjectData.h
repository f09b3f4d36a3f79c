#pragma once

#include "game/utils/BaseJsonContainer.h"

namespace game {

// What the server knows of an object in a room: how far the player is with it.
class InteractiveObjectData {
public:
    explicit InteractiveObjectData(const rt::Json& data)
        : username(data["username"].asText()),
          roomName(data["roomName"].asText()),
          id(data["id"].asText()),
          type(data["type"].asText()),
          currentStep(BaseJsonContainer::toInt(data["currentStep"])),
          modifyTime(data["modifyTime"].asText()),
          timeTillReset(BaseJsonContainer::toInt(data["timeTillReset"])),
          visualExtraData(data["visualExtraData"].asText()),
          ioContextualStateQuestId(data["ioContextualStateQuestId"].asText())
    {
    }

    std::string username;
    std::string roomName;
    std::string id;
    std::string type; // of a depletable: the key of its definition
    int currentStep;  // steps done
    std::string modifyTime;
    int timeTillReset;                    // in seconds; -1: nothing to reset
    std::string visualExtraData;          // empty: where the room's definition has it
    std::string ioContextualStateQuestId; // the quest state that the steps belong to
};

} // namespace game
