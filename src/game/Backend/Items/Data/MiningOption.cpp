/*
 * Unpacks a mining option's ingredients, income and required buildings at construction, but works
 * out its duration at each call.
 */
#include "game/Backend/Items/Data/MiningOption.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Core.h"

namespace game {
namespace {

constexpr int SPED_UP_SECONDS = 30;

} // namespace

MiningOption::MiningOption(rt::Json data)
    : BaseJsonContainer(std::move(data)), mRecipePrice(ItemCount::createItemCountVectorFromObject(mData["recipePrice"]))
{
    // Without an item id there is no income, and mIncome stays empty.
    if (ItemCount income(mData["income"]); !income.itemId().empty()) mIncome = std::move(income);
    for (const rt::Json& building : mData["buildings"].items()) mBuildings.push_back(building.asText());
}

Duration MiningOption::miningTime() const
{
    // The size of the factor doesn't matter: 2 and 10 both give SPED_UP_SECONDS.
    if (Core::configuration() && Core::configuration()->speedUpFactor() != 1) return Duration::create(SPED_UP_SECONDS);
    return Duration(mData["miningTime"]);
}

} // namespace game
