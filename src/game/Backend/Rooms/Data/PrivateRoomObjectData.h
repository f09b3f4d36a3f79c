#pragma once

#include "game/Backend/Rooms/Data/VisualExtraData.h"
#include "game/utils/BaseJsonContainer.h"

namespace game {

// What the server knows of a building in a safehouse.
class PrivateRoomObjectData : public BaseJsonContainer {
public:
    using BaseJsonContainer::BaseJsonContainer;

    const std::string& username() const { return getDataString("username"); } // the owner
    const std::string& id() const { return getDataString("id"); }
    const std::string& type() const { return getDataString("type"); } // its item in the catalogue
    int currentLevel() const { return getDataInt("currentLevel"); }   // 0: still being built
    const std::string& defenseStartedTime() const { return getDataString("defenseStartedTime"); }
    const std::string& defender() const { return getDataString("defender"); }
    int health() const { return getDataInt("health"); }
    const std::string& visualExtraData() const { return getDataString("visualExtraData"); }
    bool isStored() const { return visualExtraData() == VisualExtraData::STORAGE; }
    // What it makes, or "upgrade"; empty when idle.
    const std::string& currentOperation() const { return getDataString("currentOperation"); }
    int countDownToEnd() const { return getDataInt("countDownToEnd"); } // in seconds
    const std::string& prevOperation() const { return getDataString("prevOperation"); }
};

} // namespace game
