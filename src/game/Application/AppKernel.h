#pragma once

#include "runtime/display/DisplayObjectContainer.h"

#include <memory>
#include <string_view>

namespace game {

class AdsController;
class AvatarManager;
class AvatarMovementManager;
class BuyItemController;
class CharacterCustomizationController;
class ConfirmationWindowController;
class GuideArrowsController;
class HardCurrencyStoreController;
class IHUDPublic;
class InventoryController;
class Loot;
class NPCManager;
class QuestController;
class QueueController;
class RoomDisplayManager;
class ScriptsController;
class StoreWindow;
class TooltipsManager;

// Makes the controllers of the interface after the login and hands them out (null before).
class AppKernel {
public:
    // Names under which tutorial scripts find controllers.
    static constexpr const char* HUD_CONTROLLER = "HUD";
    static constexpr const char* ROOM_CONTROLLER = "Room";
    static constexpr const char* STORE_CONTROLLER = "Store";
    static constexpr const char* LOOT_CONTROLLER = "Loot";
    static constexpr const char* MODAL_CONTROLLER = "Dialog"; // the windows of ModalDialogsManager
    static constexpr const char* INVENTORY_CONTROLLER = "Inventory";

    static void initControllers();
    static bool initiated();
    static void reset();

    // Null for a name that stands for no controller object.
    static rt::Owner* getController(std::string_view name);

    static AdsController* adsController();
    static AvatarManager* avatarManager();
    static AvatarMovementManager* NPCMovementManager(); // walks everyone but the player's own character
    static BuyItemController* buyItemController();
    static CharacterCustomizationController* characterCustomization();
    static ConfirmationWindowController* confirmationWindow();
    static GuideArrowsController* guideArrows();
    static HardCurrencyStoreController* hardCurrencyStoreController();
    static IHUDPublic* hud();
    static InventoryController* inventory();
    static TooltipsManager* ioTooltipsManager(); // of room objects
    static Loot* loot();
    static NPCManager* npcManager();
    static QuestController* quest();
    static QueueController* queue();
    static RoomDisplayManager* room();
    static ScriptsController* scriptsController();
    static StoreWindow* store();
    static TooltipsManager* tooltipsManager(); // of the interface; there from the start
};

} // namespace game
