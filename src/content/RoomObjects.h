// How people work on the things in rooms. Read by the game and the packing tool.
#pragma once

#include <algorithm>
#include <string_view>

namespace content {

struct WayOfWorking {
    std::string_view name;
    std::string_view animation;
    int distance; // how far away one stands for it, in tiles
};

inline constexpr WayOfWorking WAYS_OF_WORKING[] = {
    {"idle", "IDLE_LEFT_DOWN", 2},
    {"TALKING", "TALK", 2},
    {"TALKAGG", "AGGTALK", 2},
    {"WORK_STAND", "WORKSTAND", 1},
    {"CUT_STAND", "CUTTINGSTAND", 1},
    {"MIX", "MIXING", 1},
    {"WORK_CROUCH", "WORKCROUCH", 1},
    {"CUT_CROUCH", "CUTTINGCROUCH", 1},
    {"PICK_UP", "PICKUP", 1},
    {"IDLE_ACTION", "ACTIONIDLE", 1},
    {"IDLE_ACTION_MEDIUM", "ACTIONIDLE", 3},
    {"IDLE_ACTION_LONG", "ACTIONIDLE", 6},
    {"IDLE_ACTION_LONGER", "ACTIONIDLE", 9},
    {"CHEERING", "CHEERING", 2},
    {"CRY", "CRY", 2},
    {"SHOOTBOW", "SHOOTBOW", 3},
    {"SHOOTBOW_MED", "SHOOTBOW", 5},
    {"SHOOTBOW_LONG", "SHOOTBOW", 6},
    {"CHOPPING", "CHOPTREE", 1},
    {"FISHING", "FISHING", 2},
    {"THROW_DISTRACT", "THROWKNIFE", 7},
};

// Null: there is none of that name.
constexpr const WayOfWorking* findWayOfWorking(std::string_view name)
{
    const auto* found = std::ranges::find(WAYS_OF_WORKING, name, &WayOfWorking::name);
    return found == std::end(WAYS_OF_WORKING) ? nullptr : found;
}

} // namespace content
