#pragma once

#include "game/Backend/Neighbours/Data/NeighborInteractionsData.h"
#include "game/Components/NPCManagerComponent/PlayerNPCObject.h"

namespace game {

class AvatarMovementManager;
class VisitorsNPCTooltip;

// A neighbour who has come to lend a hand: once the player agrees, he walks from one building to
// the next, works on each, and leaves.
class VisitorNPCObject : public PlayerNPCObject {
public:
    using PlayerNPCObject::PlayerNPCObject;
    ~VisitorNPCObject() override;

    void setNeighborInteractionsData(NeighborInteractionsData data) { mActions = std::move(data); }
    void terminate() override;
    void accept();
    void dismiss() { leave(); }

protected:
    void initExtraData() override;
    void onClick() override;

private:
    std::shared_ptr<BaseRoomObject> buildingOf(const NInteractionData& action) const; // null: not in the room
    void highlight(bool shown) const;
    const NInteractionData* currentAction() const; // null after the last
    void walkToNext();
    void work();
    void leave();

    NeighborInteractionsData mActions;
    std::size_t mPosition = 0; // among them
    std::unique_ptr<VisitorsNPCTooltip> mTooltip;
    std::unique_ptr<AvatarMovementManager> mWalker;
};

} // namespace game
