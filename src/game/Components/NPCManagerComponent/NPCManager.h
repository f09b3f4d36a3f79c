#pragma once

#include "runtime/display/Geometry.h"
#include "runtime/events/Owner.h"

#include <map>
#include <memory>
#include <optional>
#include <string>

namespace game {

class BaseNPCObject;

// The other players' characters in a room. They come and go with the player's visit.
class NPCManager : public rt::Owner {
public:
    void init();

    // `NPC`: a kind of PlayerNPCObject. Without a place it stands near the entrance.
    template <class NPC>
    std::shared_ptr<NPC> createAndAddPlayerNPC(const std::string& playerUserName, std::optional<rt::Point> tile = {})
    {
        const auto npc = std::make_shared<NPC>("NPC_" + playerUserName, playerUserName);
        add(npc, tile ? *tile : tileNearEntrance());
        return npc;
    }
    void removeNPCObject(const std::shared_ptr<BaseNPCObject>& npc);

private:
    void add(const std::shared_ptr<BaseNPCObject>& npc, rt::Point tile);
    static rt::Point tileNearEntrance();
    void onRoomLoaded();
    void onLeaveRoom();
    void onEnterFrame();

    std::map<std::string, std::shared_ptr<BaseNPCObject>> mNPCHash; // by id
};

} // namespace game
