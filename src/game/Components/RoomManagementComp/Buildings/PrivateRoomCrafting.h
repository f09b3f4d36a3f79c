/*
 * A building that starts production with the id it is handed, instead of choosing one itself, and
 * shows its crafting panel while idle.
 */
#pragma once

#include "game/Components/RoomManagementComp/Buildings/PrivateRoomObject.h"

namespace game {

// A workshop: the player chooses what it makes.
class PrivateRoomCrafting : public PrivateRoomObject {
public:
    using PrivateRoomObject::PrivateRoomObject;
    std::optional<ItemCount> product() const override;
    // Needs no object, only the labels and whether work is going on.
    static int pictureOf(const std::vector<std::string>& labels, bool isWorking);
    void onRequestStartCrafting(const std::string& miningId) { startMining(miningId); }

protected:
    void initTooltip() override;
    const char* idleMode() const override;
    int visualStateIndex(const std::vector<std::string>& labels) const override
    {
        return pictureOf(labels, isProgressState());
    }
};

} // namespace game
