#pragma once

#include "game/Backend/BaseManager.h"
#include "runtime/data/Json.h"

namespace game {

// The characters that weak devices show as still pictures.
class DowngradedAssetsList : public BaseManager {
public:
    // "npcName": the character's object id in the room.
    bool isNPCDowngraded(const std::string& roomName, const std::string& npcName) const;

protected:
    void onInitManager() override;

private:
    rt::Json mDowngradedAssets; // ids by room name, and "mode": "all", "none" or "list"
};

} // namespace game
