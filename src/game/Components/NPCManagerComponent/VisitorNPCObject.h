#pragma once

#include "game/Backend/Neighbours/NInteractionData.h"
#include "game/Components/NPCManagerComponent/PlayerNPCObject.h"

#include <deque>

namespace game {

class AvatarMovementManager;
class VisitorsNPCTooltip;

// A neighbour who has come to lend a hand: once the player agrees, he walks from one building to
// the next, works on each, and leaves.
class VisitorNPCObject : public PlayerNPCObject {
public:
    using PlayerNPCObject::PlayerNPCObject;
    ~VisitorNPCObject() override;

    void setNeighborInteractionsData(std::deque<NInteractionData> actions) { mActions = std::move(actions); }
    void terminate() override;
    void accept();
    void dismiss() { leave(); }

protected:
    void initExtraData() override;
    void onClick() override;

private:
    std::shared_ptr<BaseRoomObject> buildingOf(const NInteractionData& action) const; // null: not in the room
    void highlight(bool shown) const;
    void walkToNext();
    void work();
    void leave();

    std::deque<NInteractionData> mActions; // what is still to be done
    std::unique_ptr<VisitorsNPCTooltip> mTooltip;
    std::unique_ptr<AvatarMovementManager> mWalker;
};

} // namespace game
