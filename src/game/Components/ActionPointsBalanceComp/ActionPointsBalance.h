#pragma once

#include "game/Components/ActionPointsBalanceComp/ActionBalanceUI.h"
#include "game/Components/ItemBalanceComp/BalanceTooltip.h"

namespace game {

class NeighbourActionPointsChangeEvent;
class RequestEnterPrivateRoomEvent;

// How often the player can still help the neighbour whom he visits. Hidden at home.
class ActionPointsBalance : public rt::Owner {
public:
    static constexpr unsigned MAX_ACTIONS = 5;

    explicit ActionPointsBalance(std::shared_ptr<rt::MovieClip> symbol);

private:
    void onUpdate(NeighbourActionPointsChangeEvent& event);
    void onEnterPrivateRoom(RequestEnterPrivateRoomEvent& event);
    void hide();
    std::string tooltipText() const;

    std::shared_ptr<rt::MovieClip> mSymbol;
    ActionBalanceUI mView;
    BalanceTooltip mTooltip;
    unsigned mCount = 0;
};

} // namespace game
