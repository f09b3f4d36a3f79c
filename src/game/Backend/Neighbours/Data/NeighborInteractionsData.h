#pragma once

#include "game/Backend/Neighbours/Data/NInteractionData.h"

#include <vector>

namespace game {

// All that one visiting neighbour does, in the order in which he walks to the buildings.
class NeighborInteractionsData : public BaseJsonContainer {
public:
    explicit NeighborInteractionsData(rt::Json data = nullptr);
    NeighborInteractionsData clone() const { return *this; }

    const std::string& neighborId() const { return getDataString("neighborId"); }
    const std::vector<NInteractionData>& interactionsList() const { return mInteractions; }
    // Null when there is none; the last of several.
    const NInteractionData* getInteractionByObjectId(const std::string& objectId) const;
    const NInteractionData* getInteractionByActionId(const std::string& actionId) const;

private:
    std::vector<NInteractionData> mInteractions;
};

} // namespace game
