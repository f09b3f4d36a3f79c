/*
 * Passes the interface's requests on to Core and holds three services of its own: the two local
 * stores and push. The managers are handed out as interface pointers. Turning a manager into its
 * interface needs the complete class, so the managers' headers are included here and users of
 * QWBackend.h are spared them. The three services are set from outside, replaced at will, and
 * dropped together when the session ends.
 */
#include "game/QWBackend.h"

#include "game/Backend/Authentication/AuthenticationManager.h"
#include "game/Backend/BrandBoost/BrandBoostManager.h"
#include "game/Backend/CharacterCustomization/CharacterCustomizationManager.h"
#include "game/Backend/ContentLoader/ContentLoaderManager.h"
#include "game/Backend/Error/ErrorManager.h"
#include "game/Backend/GameCenter/GameCenterAchievements.h"
#include "game/Backend/HardCurrencyStore/HardCurrencyStoreManager.h"
#include "game/Backend/InAppPurchase/InAppPurchaseManager.h"
#include "game/Backend/Interactions/InteractionsManager.h"
#include "game/Backend/Inventory/InventoryManager.h"
#include "game/Backend/Items/ItemsManager.h"
#include "game/Backend/ItemsStorage/ItemsStorage.h"
#include "game/Backend/Metrics/MetricsManager.h"
#include "game/Backend/PackageManager/PackageManager.h"
#include "game/Backend/Promotion/PromotionManager.h"
#include "game/Backend/Quests/QuestsManager.h"
#include "game/Backend/RenewableItems/RenewableItemsManager.h"
#include "game/Backend/Rooms/RoomsManager.h"
#include "game/Backend/Scripts/ScriptsManager.h"
#include "game/Backend/Storage/StorageManager.h"
#include "game/Backend/Store/StoreManager.h"
#include "game/Backend/UserLevel/UserLevelManager.h"
#include "game/Backend/UserSkills/UserSkillsManager.h"
#include "game/BackendInterfaces/IPushNotifications.h"
#include "game/utils/SessionEnd.h"

namespace game {

// Empty until their setters are called, and empty again after the session's end.
std::shared_ptr<ILocalStoreWrapper> QWBackend::mEncryptedLocalStore;
std::shared_ptr<ILocalStoreWrapper> QWBackend::mLocalStore;
std::shared_ptr<IPushNotifications> QWBackend::mPush;

// Concerns Core alone. The stores and push are set separately, and QWAppWrapper sets both stores
// before the application is on the stage.
void QWBackend::init(bool, const std::string& basePath, const rt::Json& launchParameters)
{
    Core::init(basePath, launchParameters);
}

// Registers the release of all three services, whichever of them was just set. Every setter calls
// it, so the release may be registered several times, as when QWAppWrapper sets its two stores;
// resetting an empty pointer again does nothing. Without it the objects would live until the
// static members are destroyed at program exit.
void QWBackend::keepForSession()
{
    // Captures nothing, since the members are static, so it depends on no object being alive when
    // it runs.
    atSessionEnd([] {
        mEncryptedLocalStore.reset();
        mLocalStore.reset();
        mPush.reset();
    });
}

// Replaces the former store and gives up this class's share in it. If that was the last share the
// store is destroyed, and pointers obtained earlier from encryptedLocalStore() dangle.
void QWBackend::setEncryptedLocalStore(std::shared_ptr<ILocalStoreWrapper> store)
{
    mEncryptedLocalStore = std::move(store);
    keepForSession();
}

void QWBackend::setLocalStore(std::shared_ptr<ILocalStoreWrapper> store)
{
    mLocalStore = std::move(store);
    keepForSession();
}

void QWBackend::setPush(std::shared_ptr<IPushNotifications> service)
{
    // A null service is accepted and clears the old one; push() then returns null.
    mPush = std::move(service);
    keepForSession();
}

// This and the methods below keep nothing: they ask Core on every call, so they return whatever
// Core holds at that moment. The caller gets a plain pointer and must not delete it.
IContentLoaderManager* QWBackend::contentLoader() { return Core::contentLoader(); }
IInAppPurchaseManager* QWBackend::inAppPurchase() { return Core::inAppPurchase(); }
IScriptsManager* QWBackend::scripts() { return Core::scripts(); }
IGameCenterAchievementsManager* QWBackend::gameCenterAchievements() { return Core::gameCenterAchievements(); }
IPackageManager* QWBackend::packageManager() { return Core::packageManager(); }
IBrandBoostManager* QWBackend::brandBoost() { return Core::brandBoost(); }
IMetricsManager* QWBackend::metrics() { return Core::metrics(); }
// May be asked for before the backend is up: QW_Mobile tests the result for null when it reports
// an uncaught error.
IErrorManager* QWBackend::error() { return Core::error(); }
IStorageManager* QWBackend::storage() { return Core::storage(); }
IQuestsManager* QWBackend::quests() { return Core::quests(); }
IItemsManager* QWBackend::items() { return Core::items(); }
IHardCurrencyStoreManager* QWBackend::hardCurrencyStoreManager() { return Core::hardCurrencyStoreManager(); }
IRenewableItemsManager* QWBackend::renewableItemsManager() { return Core::renewableItemsManager(); }
IAuthenticationManager* QWBackend::authentication() { return Core::authentication(); }
IUserSkillsManager* QWBackend::userSkills() { return Core::userSkills(); }
IStoreManager* QWBackend::store() { return Core::store(); }
IItemsStorage* QWBackend::itemsStorage() { return Core::itemsStorage(); }
IInventoryManager* QWBackend::inventory() { return Core::inventory(); }
IRoomsManager* QWBackend::rooms() { return Core::rooms(); }
IPromotionManager* QWBackend::promotion() { return Core::promotion(); }
ICharacterCustomizationManager* QWBackend::characterCustomization() { return Core::characterCustomization(); }
IUserLevelManager* QWBackend::userLevel() { return Core::userLevel(); }
IInteractionManager* QWBackend::interactions() { return Core::interactions(); }

} // namespace game
