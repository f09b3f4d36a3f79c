// The steps that scripts are made of. The game and the packing tool read scripts by these lists.
#pragma once

#include <string_view>

namespace content {

struct ScriptStep {
    std::string_view kind;
    std::string_view needs; // attributes without which it would do nothing, or wait for ever
};

// <a>: does something.
inline constexpr ScriptStep SCRIPT_ACTIONS[] = {
    {"AddDialog", "type name"},
    {"ChangeContext", "target"},
    {"Clear"},
    {"DispatchGlobalEvent", "name"},
    {"EnableClickOnQuests"},
    {"EndOfIf"},
    {"IfExitsSkip", "target"},
    {"Mouse"},
    {"PlaceArrowObject", "target"},
    {"PlayAnimation", "who animation"},
    {"PlaySound", "what type"},
    {"RemoveDialog"},
    {"SetHUDElementState"},
    {"SetHudButtonState", "name value"},
    {"SetClickConfigutation"},
    {"SetMiningTime", "who time"},
    {"SwrveReport", "name"},
    {"Walk", "who"},
};

// <wait>: goes on when something has happened.
inline constexpr ScriptStep SCRIPT_LISTENERS[] = {
    {"ApproveMakeshiftTrapPosition"},
    {"DropDownMenuOpened"},
    {"Interact", "target"},
    {"ItemLoaded", "target"},
    {"OpenStore"},
    {"PickItems"},
    {"PickMiningGoods", "itemType"},
    {"PlaceItem", "itemType"},
    {"PreInteract", "target"},
    {"PrePurchase", "itemId"},
    {"ReachTarget", "who"},
    {"RoomLoaded", "roomName"},
    {"RunProgressBar", "time"},
    {"SetDialogFrame", "name frameLabel"},
    {"StoreItemsLoaded"},
    {"Wait", "time"},
    {"WaitDialogEvent"},
    {"WaitForGlobalEvent", "eventName"},
};

} // namespace content
