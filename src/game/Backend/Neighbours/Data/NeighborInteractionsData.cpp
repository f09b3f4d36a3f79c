/*
 * Splits a neighbour's JSON into one record for each entry of "interactions" and looks records up
 * by object or action id.
 */
#include "game/Backend/Neighbours/Data/NeighborInteractionsData.h"

#include <algorithm>
#include <ranges>

namespace game {
namespace {

// Searches from the back, so the first hit is the last entry with that id. The pointer leads into
// the caller's vector and is good only as long as that stays unchanged.
template <class Id>
const NInteractionData* findLast(const std::vector<NInteractionData>& actions, const std::string& id, Id idOf)
{
    const auto backwards = std::views::reverse(actions);
    const auto found = std::ranges::find(backwards, id, idOf);
    return found == backwards.end() ? nullptr : &*found;
}

} // namespace

NeighborInteractionsData::NeighborInteractionsData(rt::Json data) : BaseJsonContainer(std::move(data))
{
    // neighborId() reads the base's data, which is already set here.
    for (const rt::Json& action : getDataArray("interactions").items())
        mInteractions.emplace_back(neighborId(), action);
}

const NInteractionData* NeighborInteractionsData::getInteractionByObjectId(const std::string& objectId) const
{
    return findLast(mInteractions, objectId, &NInteractionData::buildingId);
}

const NInteractionData* NeighborInteractionsData::getInteractionByActionId(const std::string& actionId) const
{
    return findLast(mInteractions, actionId, &NInteractionData::actionId);
}

} // namespace game
