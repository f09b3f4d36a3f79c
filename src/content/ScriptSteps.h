// The steps that scripts are made of. The game and the packing tool read scripts by these lists.
#pragma once

#include <string_view>

namespace content {

// <a>: does something.
inline constexpr std::string_view SCRIPT_ACTIONS[] = {
    "AddDialog",
    "ChangeContext",
    "Clear",
    "DispatchGlobalEvent",
    "EnableClickOnQuests",
    "EndOfIf",
    "IfExitsSkip",
    "Mouse",
    "PlaceArrowObject",
    "PlayAnimation",
    "PlaySound",
    "RemoveDialog",
    "SetHUDElementState",
    "SetHudButtonState",
    "SetClickConfigutation",
    "SetMiningTime",
    "SwrveReport",
    "Walk",
};

// <wait>: goes on when something has happened.
inline constexpr std::string_view SCRIPT_LISTENERS[] = {
    "ApproveMakeshiftTrapPosition",
    "DropDownMenuOpened",
    "Interact",
    "ItemLoaded",
    "OpenStore",
    "PickItems",
    "PickMiningGoods",
    "PlaceItem",
    "PreInteract",
    "PrePurchase",
    "ReachTarget",
    "RoomLoaded",
    "RunProgressBar",
    "SetDialogFrame",
    "StoreItemsLoaded",
    "Wait",
    "WaitDialogEvent",
    "WaitForGlobalEvent",
};

} // namespace content
