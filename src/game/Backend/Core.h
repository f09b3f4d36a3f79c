/*
 * Gives the rest of the game one static place to reach the managers and to listen for the
 * backend's events. Nothing here needs an instance: the accessors return plain pointers to objects
 * that Core keeps, so callers must not delete them. Call init before using a manager, and check
 * for null where a call may come before the managers are made or after reset.
 */
#pragma once

#include "runtime/events/EventDispatcher.h"

#include <string>

namespace rt {
class Json;
}

namespace game {

// Declared by name only, so that including this header doesn't pull in every manager. A caller
// that uses a manager's members has to include that manager's own header.
class AuthenticationManager;
class BrandBoostManager;
class CacheCleanerManager;
class CharacterCustomizationManager;
class ConfigurationManager;
class ContentLoaderManager;
class DowngradedAssetsList;
class DownloadManager;
class EnableFeaturesReleaseManager;
class ErrorManager;
class FlurryMetricsManager;
class GameCenterAchievements;
class HardCurrencyStoreManager;
class InAppPurchaseManager;
class InteractionsManager;
class InventoryManager;
class ItemsManager;
class ItemsStorage;
class LootTablesManager;
class MetricsManager;
class PackageManager;
class PrivateRoomItemsStorage;
class PromotionManager;
class QuestsManager;
class RenewableItemsManager;
class RoomDownloaderManager;
class RoomsManager;
class ScriptsManager;
class StorageManager;
class StoreManager;
class SwrveMetricsManager;
class UserLevelManager;
class UserSkillsManager;
class UserStorage;

// Makes all managers, in an order that they rely on, and hands them out (null before they
// are made). Raises "CORE_READY" once the backend is ready for the login.
class Core {
public:
    // `basePath`: the folder of the application's own files, without a last "/".
    static void init(const std::string& basePath, const rt::Json& launchParameters);
    // Everything as before init; for tests and for an orderly end.
    static void reset();

    // A template, so that an owner of any class can pass one of its own methods; that is why the
    // body stands in the header.
    template <class O, class M>
    static void addEventListener(std::string_view type, O* owner, M method)
    {
        events().addEventListener(type, owner, method);
    }
    // Takes the same type, owner and method that were given when the listener was added.
    template <class O, class M>
    static void removeEventListener(std::string_view type, O* owner, M method)
    {
        events().removeEventListener(type, owner, method);
    }

    static AuthenticationManager* authentication();
    static BrandBoostManager* brandBoost();
    static CacheCleanerManager* cacheCleanerManager();
    static CharacterCustomizationManager* characterCustomization();
    static ConfigurationManager* configuration();
    static ContentLoaderManager* contentLoader();
    static DowngradedAssetsList* downgradedAsstetsList();
    static DownloadManager* download();
    static EnableFeaturesReleaseManager* enableFeaturesRelease();
    static ErrorManager* error();
    static FlurryMetricsManager* flurryMetrics();
    static GameCenterAchievements* gameCenterAchievements();
    static HardCurrencyStoreManager* hardCurrencyStoreManager();
    static InAppPurchaseManager* inAppPurchase();
    static InteractionsManager* interactions();
    static InventoryManager* inventory();
    static ItemsManager* items();
    static ItemsStorage* itemsStorage();
    static LootTablesManager* lootTables();
    static MetricsManager* metrics();
    static PackageManager* packageManager();
    static PrivateRoomItemsStorage* privateRoomItemsStorage();
    static PromotionManager* promotion();
    static QuestsManager* quests();
    static RenewableItemsManager* renewableItemsManager();
    static RoomDownloaderManager* roomDownloader();
    static RoomsManager* rooms();
    static ScriptsManager* scripts();
    static StorageManager* storage();
    static StoreManager* store();
    static SwrveMetricsManager* swrveMetrics();
    static UserLevelManager* userLevel();
    static UserSkillsManager* userSkills();
    static UserStorage* userStorage();

    // Plain shared text that anyone may set; reset empties it.
    static std::string AppleAdvertiserID;

private:
    // Private, so that other code can listen through the two templates above but can't raise
    // events in Core's name.
    static rt::EventDispatcher& events();
};

} // namespace game
