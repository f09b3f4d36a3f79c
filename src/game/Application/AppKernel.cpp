/*
 * Creates, initialises, hands out and drops the controllers that live for one session. A table
 * lists how each is made, dropped and found by name; initControllers() walks it forwards, then
 * calls the init() methods in an order of their own, and reset() walks it backwards. Between those
 * calls the accessors simply read the slots. The tooltips of the interface stand apart: they are
 * made on first use, with or without a session.
 */
#include "game/Application/AppKernel.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Components/AvatarMovementComp/AvatarMovementManager.h"
#include "game/Components/HUDComp/HUD.h"
#include "game/Components/LootComp/LootMobile.h"
#include "game/Components/NPCManagerComponent/NPCManager.h"
#include "game/Components/RoomManagementComp/RoomDisplayManagerMobile.h"
#include "game/Components/StoreComp/StoreWindow.h"
#include "game/Components/Tooltips/TooltipsManager.h"
#include "game/Controllers/AdsController/AdsController.h"
#include "game/Controllers/AvatarManager.h"
#include "game/Controllers/BuyItemController.h"
#include "game/Controllers/CharacterCustomizationController.h"
#include "game/Controllers/ConfirmationWindowController.h"
#include "game/Controllers/GuideArrowsController.h"
#include "game/Controllers/HardCurrencyStoreController.h"
#include "game/Controllers/InventoryController.h"
#include "game/Controllers/LocalNotificationsController.h"
#include "game/Controllers/LootController.h"
#include "game/Controllers/QuestController.h"
#include "game/Controllers/QueueController.h"
#include "game/Controllers/Scripts/ScriptsController.h"
#include "game/Controllers/StorageController.h"
#include "game/utils/SessionEnd.h"
#include "game/utils/Slot.h"

#include <vector>

namespace game {
namespace {

// Separate from the TooltipsManager in the controllers' table, which is given the room's overlay
// layer.
std::unique_ptr<TooltipsManager> interfaceTooltips;
// True only after the last init() has returned; getController() finds nothing until then.
bool allInitiated = false;

// Plain function pointers let controllers of different types share one table; lambdas used here
// must not capture anything.
struct ControllerEntry {
    const char* name; // for tutorial scripts; empty: none
    void (*make)();
    void (*drop)();
    rt::Owner* (*get)();
};

// Pass a make function of your own when the constructor needs arguments; the default calls new T
// without any.
template <class T>
ControllerEntry controller(
    const char* name = "", void (*make)() = [] { slot<T>() = new T; })
{
    // The conversion to rt::Owner* needs T to be derived from it and its full header to be
    // included above.
    return {name, make, dropSlot<T>, []() -> rt::Owner* { return slot<T>(); }};
}

// In the order in which they are made; some listen to events from then on.
const std::vector<ControllerEntry>& controllers()
{
    // The room must come before LootController and LootMobile, whose make functions dereference
    // AppKernel::room(). A new controller that needs another one in its constructor has to stand
    // below it.
    static const std::vector<ControllerEntry> entries = {
        controller<ScriptsController>(),
        controller<InventoryController>(AppKernel::INVENTORY_CONTROLLER),
        controller<StorageController>(),
        controller<QuestController>(),
        controller<CharacterCustomizationController>(),
        controller<RoomDisplayManagerMobile>(AppKernel::ROOM_CONTROLLER),
        controller<HUD>(AppKernel::HUD_CONTROLLER),
        controller<QueueController>(),
        controller<AvatarManager>(),
        controller<GuideArrowsController>(),
        controller<LootController>("", [] { slot<LootController>() = new LootController(*AppKernel::room()); }),
        controller<StoreWindow>(AppKernel::STORE_CONTROLLER),
        controller<AvatarMovementManager>(),
        controller<LootMobile>(AppKernel::LOOT_CONTROLLER,
                               [] { slot<LootMobile>() = new LootMobile(*AppKernel::room()); }),
        controller<HardCurrencyStoreController>(),
        controller<BuyItemController>(),
        controller<NPCManager>(),
        controller<TooltipsManager>(),
        controller<ConfirmationWindowController>(),
        controller<LocalNotificationsController>(),
        controller<AdsController>(),
    };
    return entries;
}

} // namespace

void AppKernel::initControllers()
{
    atSessionEnd(&AppKernel::reset);
    // All controllers exist before the first init() runs, so an init() can reach any other
    // controller through the accessors, though perhaps not an initialised one.
    for (const ControllerEntry& entry : controllers()) entry.make();

    // This isn't the table's order: HardCurrencyStoreController comes before LootController here.
    // Some entries, such as StoreWindow and LootMobile, have no init() call, so a new controller
    // must be added here as well if it needs one.
    slot<ScriptsController>()->init();
    slot<InventoryController>()->init();
    slot<StorageController>()->init();
    slot<QuestController>()->init();
    slot<CharacterCustomizationController>()->init();
    slot<RoomDisplayManagerMobile>()->init();
    slot<HUD>()->init();
    slot<QueueController>()->init();
    slot<AvatarManager>()->init();
    slot<GuideArrowsController>()->init();
    slot<HardCurrencyStoreController>()->init();
    slot<LootController>()->init();
    slot<NPCManager>()->init();
    // The layer is asked for after the room's own init().
    slot<TooltipsManager>()->init(room()->venueOverlayLayer());
    slot<LocalNotificationsController>()->init();
    // Elsewhere the controller still exists, so adsController() returns an object that was not
    // initialised.
    if (ConfigurationManager::runningOnDevice()) slot<AdsController>()->init();
    allInitiated = true;
}

bool AppKernel::initiated() { return allInitiated; }

void AppKernel::reset()
{
    // Backwards, so that LootMobile and LootController go before the room they were given by
    // reference.
    for (auto entry = controllers().rbegin(); entry != controllers().rend(); ++entry) entry->drop();
    // The next call of tooltipsManager() makes a new object, so don't keep its pointer beyond a
    // reset.
    interfaceTooltips.reset();
    allInitiated = false;
}

rt::Owner* AppKernel::getController(std::string_view name)
{
    // Controllers without a name are stored with an empty one; without this check an empty name
    // would return the first of them. A name missing from the table, such as MODAL_CONTROLLER,
    // gives null.
    if (allInitiated && !name.empty())
        for (const ControllerEntry& entry : controllers())
            if (name == entry.name) return entry.get();
    return nullptr;
}

TooltipsManager* AppKernel::tooltipsManager()
{
    // Doesn't depend on initControllers(), so the interface can show tooltips before the login.
    if (!interfaceTooltips) interfaceTooltips = std::make_unique<TooltipsManager>();
    return interfaceTooltips.get();
}

// These accessors don't look at allInitiated: they hand out a controller as soon as it is made,
// also while the others are being initialised.
AdsController* AppKernel::adsController() { return slot<AdsController>(); }
AvatarManager* AppKernel::avatarManager() { return slot<AvatarManager>(); }
AvatarMovementManager* AppKernel::NPCMovementManager() { return slot<AvatarMovementManager>(); }
BuyItemController* AppKernel::buyItemController() { return slot<BuyItemController>(); }
CharacterCustomizationController* AppKernel::characterCustomization()
{
    return slot<CharacterCustomizationController>();
}
ConfirmationWindowController* AppKernel::confirmationWindow() { return slot<ConfirmationWindowController>(); }
GuideArrowsController* AppKernel::guideArrows() { return slot<GuideArrowsController>(); }
HardCurrencyStoreController* AppKernel::hardCurrencyStoreController() { return slot<HardCurrencyStoreController>(); }
// Slots are filled under the concrete type, so ask for HUD here, not for the interface; the same
// holds for LootMobile and RoomDisplayManagerMobile below.
IHUDPublic* AppKernel::hud() { return slot<HUD>(); }
InventoryController* AppKernel::inventory() { return slot<InventoryController>(); }
TooltipsManager* AppKernel::ioTooltipsManager() { return slot<TooltipsManager>(); }
Loot* AppKernel::loot() { return slot<LootMobile>(); }
NPCManager* AppKernel::npcManager() { return slot<NPCManager>(); }
QuestController* AppKernel::quest() { return slot<QuestController>(); }
QueueController* AppKernel::queue() { return slot<QueueController>(); }
RoomDisplayManager* AppKernel::room() { return slot<RoomDisplayManagerMobile>(); }
ScriptsController* AppKernel::scriptsController() { return slot<ScriptsController>(); }
StoreWindow* AppKernel::store() { return slot<StoreWindow>(); }

} // namespace game
