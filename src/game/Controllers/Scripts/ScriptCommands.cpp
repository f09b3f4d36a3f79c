/*
 * Turns one element of a script into the command that carries it out. createCommand chooses a
 * table by the element's name, searches it for the kind in attribute "c" and calls the factory
 * stored beside it. A check at compile time compares both tables with the steps listed in the
 * content. ScriptsController calls createCommand while it reads the scripts, and gives up a script
 * whose kind is unknown.
 */
#include "game/Controllers/Scripts/ScriptCommands.h"

#include "content/ScriptSteps.h"
#include "game/Controllers/Scripts/Commands/DialogCommands.h"
#include "game/Controllers/Scripts/Commands/InterfaceCommands.h"
#include "game/Controllers/Scripts/Commands/MarkerCommands.h"
#include "game/Controllers/Scripts/Commands/PlaceArrowObjectCommand.h"
#include "game/Controllers/Scripts/Commands/RoomCommands.h"
#include "game/Controllers/Scripts/Commands/SignalCommands.h"
#include "game/Controllers/Scripts/Listeners/DialogListeners.h"
#include "game/Controllers/Scripts/Listeners/RoomListeners.h"
#include "game/Controllers/Scripts/Listeners/SetDialogFrameCommand.h"
#include "game/Controllers/Scripts/Listeners/TimeListeners.h"
#include "game/Controllers/Scripts/Listeners/WindowListeners.h"

#include <algorithm>
#include <span>
#include <stdexcept>

namespace game {
namespace {

using Factory = std::unique_ptr<BaseScriptCommand> (*)(pugi::xml_node);
// A view of a literal and a plain function pointer: both can be constants, which lets the tables
// be searched at compile time.
struct Entry {
    std::string_view kind;
    Factory make;
};

// Gives the constructors of all commands one signature, so that a pointer to each instance fits
// Factory.
template <class T>
std::unique_ptr<BaseScriptCommand> make(pugi::xml_node data)
{
    return std::make_unique<T>(data);
}

// Keys are compared exactly and must begin with a capital, because createCommand raises the first
// letter before it searches. Kinds mapped to NothingCommand are still known, so a script that uses
// them loads and isn't rejected.
constexpr Entry ACTIONS[] = {
    {"AddDialog", make<scripts::AddDialogCommand>},
    {"ChangeContext", make<scripts::ChangeContextCommand>},
    {"Clear", make<scripts::ClearCommand>},
    {"DispatchGlobalEvent", make<scripts::DispatchGlobalEventCommand>},
    {"EnableClickOnQuests", make<scripts::NothingCommand>},
    {"EndOfIf", make<scripts::EndOfIfCommand>},
    {"IfExitsSkip", make<scripts::IfExitsSkipCommand>},
    {"Mouse", make<scripts::MouseCommand>},
    {"PlaceArrowObject", make<scripts::PlaceArrowObjectCommand>},
    {"PlayAnimation", make<scripts::PlayAnimationCommand>},
    {"PlaySound", make<scripts::PlaySoundCommand>},
    {"RemoveDialog", make<scripts::RemoveDialogCommand>},
    {"SetClickConfigutation", make<scripts::NothingCommand>},
    {"SetHUDElementState", make<scripts::SetHUDElementStateCommand>},
    {"SetHudButtonState", make<scripts::SetHudButtonStateCommand>},
    {"SetMiningTime", make<scripts::SetMiningTimeCommand>},
    {"SwrveReport", make<scripts::SwrveReportCommand>},
    {"Walk", make<scripts::WalkCommand>},
};

// Searched for every element not named "a". A kind that stands only here isn't found for an "a"
// element, and the other way round.
constexpr Entry LISTENERS[] = {
    {"ApproveMakeshiftTrapPosition", make<scripts::ApproveMakeshiftTrapPositionCommand>},
    {"DropDownMenuOpened", make<scripts::DropDownMenuOpenedCommand>},
    {"Interact", make<scripts::InteractCommand>},
    {"ItemLoaded", make<scripts::ItemLoadedCommand>},
    {"OpenStore", make<scripts::OpenStoreCommand>},
    {"PickItems", make<scripts::PickItemsCommand>},
    {"PickMiningGoods", make<scripts::PickMiningGoodsCommand>},
    {"PlaceItem", make<scripts::PlaceItemCommand>},
    {"PreInteract", make<scripts::PreInteractCommand>},
    {"PrePurchase", make<scripts::PrePurchaseCommand>},
    {"ReachTarget", make<scripts::ReachTargetCommand>},
    {"RoomLoaded", make<scripts::RoomLoadedCommand>},
    {"RunProgressBar", make<scripts::RunProgressBarCommand>},
    {"SetDialogFrame", make<scripts::SetDialogFrameCommand>},
    {"StoreItemsLoaded", make<scripts::StoreItemsLoadedCommand>},
    {"Wait", make<scripts::WaitCommand>},
    {"WaitDialogEvent", make<scripts::WaitDialogEventCommand>},
    {"WaitForGlobalEvent", make<scripts::WaitForGlobalEventCommand>},
};

// Checks one direction only: each step of the content needs an entry, but a table may hold more
// than the content uses. Letters aren't raised here, so the content's kinds must match the keys as
// they are.
consteval bool haveAll(std::span<const Entry> entries, std::span<const content::ScriptStep> steps)
{
    return std::ranges::all_of(steps, [&](const content::ScriptStep& step) {
        return std::ranges::find(entries, step.kind, &Entry::kind) != entries.end();
    });
}
// A missing entry stops the build here, before it could make a script fail while loading.
static_assert(haveAll(ACTIONS, content::SCRIPT_ACTIONS) && haveAll(LISTENERS, content::SCRIPT_LISTENERS));

} // namespace

std::unique_ptr<BaseScriptCommand> createCommand(pugi::xml_node data)
{
    std::string kind = data.attribute("c").value();
    // Only the first letter changes, and only from a to z: "waitDialogEvent" becomes
    // "WaitDialogEvent". A missing attribute gives an empty string, on which front() must not be
    // called.
    if (!kind.empty() && kind.front() >= 'a' && kind.front() <= 'z') kind.front() += 'A' - 'a';
    const std::span<const Entry> entries =
        std::string_view(data.name()) == "a" ? std::span<const Entry>(ACTIONS) : LISTENERS;
    const auto found = std::ranges::find(entries, kind, &Entry::kind);
    // The message shows the kind with its first letter already raised.
    if (found == entries.end())
        throw std::invalid_argument("<" + std::string(data.name()) + " c=\"" + kind + "\"> is no step of a script");
    return found->make(data);
}

} // namespace game
