// What quests can ask for. The game, its server and the packing tool all read the world by this list.
#pragma once

#include <algorithm>
#include <array>
#include <string_view>

namespace content {

struct ConditionKind {
    std::string_view type;
    std::string_view about;  // attributes that say what counts, parted by blanks; the server sees by them what was done
    std::string_view count;  // the attribute that says how many; none: once
    bool needsCount = false; // without it the condition would be met at once
    std::string_view details;   // what else may stand there
    bool countsEarlier = false; // what the player has or has done before the quest opens meets it too
};

inline constexpr std::array CONDITION_KINDS{
    ConditionKind{.type = "InteractiveObject", .about = "objectId", .details = "objectType"},
    ConditionKind{"InteractObjectForLoot", "itemId", "itemCount", true, "objectId objectType removeItem", true},
    ConditionKind{.type = "PlayMusic", .details = "objectId musicUrl"},
    ConditionKind{.type = "WearItem", .details = "itemCategory", .countsEarlier = true},
    ConditionKind{"OwnItems", "itemId", "count", false, "removeItem", true},
    ConditionKind{.type = "Consumable", .about = "itemId"},
    ConditionKind{.type = "ExploreArea", .about = "cellId", .details = "isArrowVisible", .countsEarlier = true},
    ConditionKind{"BuyPrivateRoomItem", "buildingItemId", "count", true},
    ConditionKind{"HavePrivateRoomItem", "buildingItemId", "count", false, "", true},
    ConditionKind{"HavePrivateRoomItemFromStorage", "buildingItemId", "count", false, "", true},
    ConditionKind{.type = "FinishBuilding", .about = "itemId", .countsEarlier = true},
    ConditionKind{"MinePrivateRoomObject", "objectType", "count"},
    ConditionKind{.type = "StartMiningPrivateRoomObject", .about = "objectType"},
    ConditionKind{"StartCraft", "objectType craftingOptionId", "count"},
    ConditionKind{"HarvestCraftingItem", "itemId", "count", false, "objectType"},
    ConditionKind{.type = "KillBoss"},
    ConditionKind{"DefeatOpponents", "", "count", true},
    ConditionKind{.type = "WinFightWithNeighbours"},
    ConditionKind{.type = "FightWithNeighbours"},
    ConditionKind{"WinConsecutiveFights", "", "fightsCount", true},
    ConditionKind{"ProtectBuildings", "", "count", true},
    ConditionKind{.type = "VisitUniqNeighbours"},
    ConditionKind{"HaveNeighbours", "", "count", true},
};

// Null: there is none of that type.
constexpr const ConditionKind* findConditionKind(std::string_view type)
{
    const auto found = std::ranges::find(CONDITION_KINDS, type, &ConditionKind::type);
    return found == CONDITION_KINDS.end() ? nullptr : &*found;
}

} // namespace content
