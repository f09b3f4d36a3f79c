/*
 * Owns the start and the end of the backend: every manager lives in a slot of its type, and the
 * accessors just read these slots. init makes the error and configuration managers, then the first
 * list, and leaves the second list to Readiness, which gets callbacks to make it, to ask whether
 * all is ready and to raise CORE_READY. The two static lists drive making, polling and dropping
 * alike, so a manager added to a list takes part in all three. reset undoes everything in reverse
 * order, and init may then run again.
 */
#include "game/Backend/Core.h"

#include "game/Backend/Authentication/AuthenticationManager.h"
#include "game/Backend/BrandBoost/BrandBoostManager.h"
#include "game/Backend/ChacheCleanerManager/CacheCleanerManager.h"
#include "game/Backend/CharacterCustomization/CharacterCustomizationManager.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/ContentLoader/ContentLoaderManager.h"
#include "game/Backend/CoreSDKEvents.h"
#include "game/Backend/DowngradedAssetsList/DowngradedAssetsList.h"
#include "game/Backend/EnableFeaturesRelease/EnableFeaturesReleaseManager.h"
#include "game/Backend/Error/ErrorManager.h"
#include "game/Backend/FlurryMetrics/FlurryMetricsManager.h"
#include "game/Backend/GameCenter/GameCenterAchievements.h"
#include "game/Backend/HardCurrencyStore/HardCurrencyStoreManager.h"
#include "game/Backend/InAppPurchase/InAppPurchaseManager.h"
#include "game/Backend/Interactions/InteractionsManager.h"
#include "game/Backend/Inventory/InventoryManager.h"
#include "game/Backend/Items/ItemsManager.h"
#include "game/Backend/ItemsStorage/ItemsStorage.h"
#include "game/Backend/ItemsStorage/PrivateRoomItemsStorage.h"
#include "game/Backend/LootTables/LootTablesManager.h"
#include "game/Backend/Metrics/MetricsManager.h"
#include "game/Backend/PackageManager/PackageManager.h"
#include "game/Backend/Promotion/PromotionManager.h"
#include "game/Backend/Quests/QuestsManager.h"
#include "game/Backend/Readiness.h"
#include "game/Backend/RenewableItems/RenewableItemsManager.h"
#include "game/Backend/RoomDownloader/RoomDownloaderManager.h"
#include "game/Backend/Rooms/RoomsManager.h"
#include "game/Backend/Scripts/ScriptsManager.h"
#include "game/Backend/Storage/StorageManager.h"
#include "game/Backend/Store/StoreManager.h"
#include "game/Backend/SwrveMetrics/SwrveMetricsManager.h"
#include "game/Backend/UserLevel/UserLevelManager.h"
#include "game/Backend/UserSkills/UserSkillsManager.h"
#include "game/Backend/UserStorage/UserStorage.h"
#include "game/utils/Download/DownloadManager.h"
#include "game/utils/SessionEnd.h"
#include "game/utils/Slot.h"

#include <exception>

namespace game {
namespace {

enum class AfterLogin { ignored, awaited }; // whether the game starts without it

// One manager with its type erased, so that different classes fit in one list. It holds plain
// function pointers and no state; the object itself is in the slot, and the entries stay valid
// after a reset.
struct ManagerEntry {
    const char* name;
    void (*make)();
    void (*drop)();
    bool (*isReady)();
};

// Builds the entry for T. Readiness is asked only of a T that derives from BaseManager and is
// marked as awaited; for the others isReady gives true at once, even before they are made.
template <class T>
ManagerEntry manager(const char* name, AfterLogin afterLogin = AfterLogin::ignored)
{
    // The slot is filled only after the constructor returns. While T is being constructed, its own
    // accessor in Core still gives null, and if the constructor throws, the slot stays as it was.
    const auto make = [] { slot<T>() = new T; };
    // Must be decided at compile time, because isReady would not have to exist in a T that isn't a
    // BaseManager. An awaited T of another kind therefore falls through to the entry that is
    // always ready.
    if constexpr (std::is_base_of_v<BaseManager, T>)
        if (afterLogin == AfterLogin::awaited)
            return {name, make, dropSlot<T>, [] { return slot<T>() && slot<T>()->isReady(); }};
    return {name, make, dropSlot<T>, [] { return true; }};
}

// Made at once, after the configuration.
const std::vector<ManagerEntry>& firstManagers()
{
    // The content loader isn't marked as awaited, as the second list is made only after its
    // content is in.
    static const std::vector<ManagerEntry> entries = {
        manager<ContentLoaderManager>("contentLoader"),
        manager<EnableFeaturesReleaseManager>("enableFeaturesRelease", AfterLogin::awaited),
        manager<CacheCleanerManager>("cacheCleanerManager"),
        manager<PackageManager>("packageManager"),
    };
    return entries;
}

// Made once the shared content is in, in this order: later ones wait for earlier ones.
const std::vector<ManagerEntry>& contentManagers()
{
    // A constructor may use the managers above its own line, while the accessors of those below
    // still give null. Moving a line can therefore break a constructor that relies on an earlier
    // one, and it changes the order of dropping too.
    static const std::vector<ManagerEntry> entries = {
        manager<PrivateRoomItemsStorage>("privateRoomItemsStorage"),
        manager<AuthenticationManager>("authentication"),
        manager<LootTablesManager>("lootTables", AfterLogin::awaited),
        manager<DowngradedAssetsList>("downgradedAsstetsList", AfterLogin::awaited),
        manager<MetricsManager>("metrics", AfterLogin::awaited),
        manager<StoreManager>("store", AfterLogin::awaited),
        manager<InventoryManager>("inventory", AfterLogin::awaited),
        manager<ItemsStorage>("itemsStorage", AfterLogin::awaited),
        manager<RoomsManager>("rooms", AfterLogin::awaited),
        manager<CharacterCustomizationManager>("characterCustomization", AfterLogin::awaited),
        manager<UserSkillsManager>("userSkills", AfterLogin::awaited),
        manager<RenewableItemsManager>("renewableItemsManager", AfterLogin::awaited),
        manager<HardCurrencyStoreManager>("hardCurrencyStoreManager", AfterLogin::awaited),
        manager<ItemsManager>("items", AfterLogin::awaited),
        manager<UserLevelManager>("userLevel", AfterLogin::awaited),
        manager<StorageManager>("storage", AfterLogin::awaited),
        manager<InteractionsManager>("interactions"),
        manager<UserStorage>("userStorage"),
        manager<SwrveMetricsManager>("swrveMetrics"),
        manager<FlurryMetricsManager>("flurryMetrics"),
        manager<BrandBoostManager>("brandBoost"),
        manager<GameCenterAchievements>("gameCenterAchievements", AfterLogin::awaited),
        manager<InAppPurchaseManager>("inAppPurchase"),
        manager<PromotionManager>("promotion", AfterLogin::awaited),
        manager<ScriptsManager>("scripts"),
        manager<QuestsManager>("quests", AfterLogin::awaited),
        manager<RoomDownloaderManager>("roomDownloader"),
    };
    return entries;
}

void make(const std::vector<ManagerEntry>& entries)
{
    // The try block is the body of the loop, so one failure is reported and the next manager is
    // still made. A failed manager leaves its slot null: if it is awaited, its isReady stays false
    // and CORE_READY isn't raised; if not, the start goes on without it.
    for (const ManagerEntry& entry : entries) try {
            entry.make();
        } catch (const std::exception& error) {
            Core::error()->dispachError("GENERIC_ERROR");
            Core::error()->reportError(ErrorManager::SEVERITY_ERROR,
                                       std::string(entry.name) + " could not be made: " + error.what());
        }
}

void drop(const std::vector<ManagerEntry>& entries)
{
    // Backwards, so that a manager goes before the earlier ones that it may still use in its
    // destructor.
    for (auto entry = entries.rbegin(); entry != entries.rend(); ++entry) entry->drop();
}

bool allReady(const std::vector<ManagerEntry>& entries)
{
    // False while an awaited manager is still to be made, since its slot is null. The second list
    // thus can't pass as ready before it exists.
    return std::all_of(entries.begin(), entries.end(), [](const ManagerEntry& entry) { return entry.isReady(); });
}

} // namespace

std::string Core::AppleAdvertiserID;

// A static inside the function is made on first use, so listeners can be added before init. It
// isn't replaced by reset.
rt::EventDispatcher& Core::events()
{
    static rt::EventDispatcher dispatcher;
    return dispatcher;
}

void Core::init(const std::string& basePath, const rt::Json& launchParameters)
{
    atSessionEnd(&Core::reset);
    // Borrowed rather than made here, which is why reset only clears this slot and doesn't drop
    // it.
    slot<DownloadManager>() = DownloadManager::instance();
    // Comes before whatever may fail, as make reports through Core::error() without a check for
    // null.
    slot<ErrorManager>() = new ErrorManager;
    slot<ConfigurationManager>() = new ConfigurationManager(basePath, launchParameters);
    make(firstManagers());
    download()->setErrorHandler([](const std::string& text) {
        // The download manager isn't destroyed by reset and may call this handler afterwards, when
        // the slot of the error manager is empty.
        if (error()) error()->reportError(ErrorManager::SEVERITY_WARNING, text);
    });
    // Made last, because its callbacks reach for the error manager and both lists. The second list
    // isn't made here but whenever Readiness calls makeManagers.
    slot<Readiness>() = new Readiness({
        .makeManagers = [] { make(contentManagers()); },
        .managersAreReady =
            [] { return error()->isReady() && allReady(firstManagers()) && allReady(contentManagers()); },
        .coreReady = [] { events().dispatchEvent(rt::Event(CoreSDKEvents::CORE_READY)); },
    });
}

void Core::reset()
{
    // Goes first, as its callbacks use the slots that are emptied below.
    dropSlot<Readiness>();
    drop(contentManagers());
    drop(firstManagers());
    dropSlot<ConfigurationManager>();
    // Outlives the managers of both lists and the configuration, so their destructors can still
    // reach it.
    dropSlot<ErrorManager>();
    slot<DownloadManager>() = nullptr;
    AppleAdvertiserID.clear();
    BaseDispatcher::reset();
}

// The accessors look into the slot on each call. They give null again after reset, and also for a
// manager whose constructor threw, so a pointer kept from an earlier call must not be used beyond
// a reset.
AuthenticationManager* Core::authentication() { return slot<AuthenticationManager>(); }
BrandBoostManager* Core::brandBoost() { return slot<BrandBoostManager>(); }
CacheCleanerManager* Core::cacheCleanerManager() { return slot<CacheCleanerManager>(); }
CharacterCustomizationManager* Core::characterCustomization() { return slot<CharacterCustomizationManager>(); }
ConfigurationManager* Core::configuration() { return slot<ConfigurationManager>(); }
ContentLoaderManager* Core::contentLoader() { return slot<ContentLoaderManager>(); }
DowngradedAssetsList* Core::downgradedAsstetsList() { return slot<DowngradedAssetsList>(); }
DownloadManager* Core::download() { return slot<DownloadManager>(); }
EnableFeaturesReleaseManager* Core::enableFeaturesRelease() { return slot<EnableFeaturesReleaseManager>(); }
ErrorManager* Core::error() { return slot<ErrorManager>(); }
FlurryMetricsManager* Core::flurryMetrics() { return slot<FlurryMetricsManager>(); }
GameCenterAchievements* Core::gameCenterAchievements() { return slot<GameCenterAchievements>(); }
HardCurrencyStoreManager* Core::hardCurrencyStoreManager() { return slot<HardCurrencyStoreManager>(); }
InAppPurchaseManager* Core::inAppPurchase() { return slot<InAppPurchaseManager>(); }
InteractionsManager* Core::interactions() { return slot<InteractionsManager>(); }
InventoryManager* Core::inventory() { return slot<InventoryManager>(); }
ItemsManager* Core::items() { return slot<ItemsManager>(); }
ItemsStorage* Core::itemsStorage() { return slot<ItemsStorage>(); }
LootTablesManager* Core::lootTables() { return slot<LootTablesManager>(); }
MetricsManager* Core::metrics() { return slot<MetricsManager>(); }
PackageManager* Core::packageManager() { return slot<PackageManager>(); }
PrivateRoomItemsStorage* Core::privateRoomItemsStorage() { return slot<PrivateRoomItemsStorage>(); }
PromotionManager* Core::promotion() { return slot<PromotionManager>(); }
QuestsManager* Core::quests() { return slot<QuestsManager>(); }
RenewableItemsManager* Core::renewableItemsManager() { return slot<RenewableItemsManager>(); }
RoomDownloaderManager* Core::roomDownloader() { return slot<RoomDownloaderManager>(); }
RoomsManager* Core::rooms() { return slot<RoomsManager>(); }
ScriptsManager* Core::scripts() { return slot<ScriptsManager>(); }
StorageManager* Core::storage() { return slot<StorageManager>(); }
StoreManager* Core::store() { return slot<StoreManager>(); }
SwrveMetricsManager* Core::swrveMetrics() { return slot<SwrveMetricsManager>(); }
UserLevelManager* Core::userLevel() { return slot<UserLevelManager>(); }
UserSkillsManager* Core::userSkills() { return slot<UserSkillsManager>(); }
UserStorage* Core::userStorage() { return slot<UserStorage>(); }

} // namespace game
