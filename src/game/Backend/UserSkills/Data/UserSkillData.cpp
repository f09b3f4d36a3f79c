/*
 * Fills a skill from its definition, whose startValue stands until setSkillValue replaces it, and
 * looks up how many of the item with the skill's id the player owns.
 */
#include "game/Backend/UserSkills/Data/UserSkillData.h"

#include "game/Backend/Core.h"
#include "game/Backend/Inventory/InventoryManager.h"
#include "game/Backend/Items/ItemsManager.h"

namespace game {

UserSkillData::UserSkillData(rt::Json data)
    : BaseJsonContainer(std::move(data)),
      mCost(getDataInt("cost")),
      mGains(getDataInt("gains")),
      mSkillValue(getDataInt("startValue"))
{
}

int UserSkillData::itemValue() const
{
    // -1 tells a skill without an item of its name from one whose item count is 0.
    return Core::items()->getItemById(id()) ? static_cast<int>(Core::inventory()->getItemCount(id())) : -1;
}

} // namespace game
