#pragma once

#include "game/Components/LootComp/Loot.h"

namespace game {

// Pieces with more room around them for a finger.
class LootMobile : public Loot {
public:
    using Loot::Loot;

protected:
    void onReadyToCollect(LootPiece& piece) override
    {
        piece.addTouchArea();
        Loot::onReadyToCollect(piece);
    }
};

} // namespace game
