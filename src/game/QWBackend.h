/*
 * Gives the interface one static place to reach the backend. Calls for managers and events go on
 * to Core, while the two local stores and the push service are held here as shared pointers. No
 * object is made of the class: everything is static, so all users share the same state. The
 * getters return plain pointers that stay the property of Core or of this class. The setters come
 * before the first use, as a getter returns null for a service that hasn't been set.
 */
#pragma once

#include "game/Backend/Core.h"
#include "game/Storage/ILocalStoreWrapper.h"

#include <memory>

namespace game {

// Declarations are enough to return pointers, which keeps the interfaces' headers out of every
// file that includes this one. A file that calls a method on a manager must include that interface
// itself, as QWAppStart.cpp does with IPackageManager.h.
class IAuthenticationManager;
class IBrandBoostManager;
class ICharacterCustomizationManager;
class IContentLoaderManager;
class IErrorManager;
class IGameCenterAchievementsManager;
class IHardCurrencyStoreManager;
class IInAppPurchaseManager;
class IInteractionManager;
class IInventoryManager;
class IItemsManager;
class IItemsStorage;
class IMetricsManager;
class IPackageManager;
class IPromotionManager;
class IPushNotifications;
class IQuestsManager;
class IRenewableItemsManager;
class IRoomsManager;
class IScriptsManager;
class IStorageManager;
class IStoreManager;
class IUserLevelManager;
class IUserSkillsManager;

// The interface's way to the backend: the managers of Core by their interfaces, and the
// two stores that the device keeps small values in.
class QWBackend {
public:
    static void init(bool useMocks, const std::string& basePath, const rt::Json& launchParameters);

    // Listens to events of Core itself; a manager's own events, such as the package manager's
    // progress, are subscribed to on that manager. The owner is passed as a plain pointer.
    template <class O, class M>
    static void addEventListener(std::string_view type, O* owner, M method)
    {
        Core::addEventListener(type, owner, method);
    }
    // Give the same type, owner and method as when adding.
    template <class O, class M>
    static void removeEventListener(std::string_view type, O* owner, M method)
    {
        Core::removeEventListener(type, owner, method);
    }

    // Null before the setter is called and after the session's end. Ask again rather than keep the
    // pointer, because a new store or the session's end can destroy the object behind it.
    static ILocalStoreWrapper* encryptedLocalStore() { return mEncryptedLocalStore.get(); }
    static void setEncryptedLocalStore(std::shared_ptr<ILocalStoreWrapper> store);
    static ILocalStoreWrapper* localStore() { return mLocalStore.get(); }
    static void setLocalStore(std::shared_ptr<ILocalStoreWrapper> store);
    static IPushNotifications* push() { return mPush.get(); }
    static void setPush(std::shared_ptr<IPushNotifications> service);

    static IContentLoaderManager* contentLoader();
    static IInAppPurchaseManager* inAppPurchase();
    // The getters written out in this header return the type without an interface in between. With
    // no conversion to make, they can do without the manager's header.
    static LootTablesManager* lootTables() { return Core::lootTables(); }
    static DowngradedAssetsList* downgradedAssetsList() { return Core::downgradedAsstetsList(); }
    static IScriptsManager* scripts();
    static IGameCenterAchievementsManager* gameCenterAchievements();
    static IPackageManager* packageManager();
    static IBrandBoostManager* brandBoost();
    static SwrveMetricsManager* swrveMetrics() { return Core::swrveMetrics(); }
    static EnableFeaturesReleaseManager* enableFeaturesRelease() { return Core::enableFeaturesRelease(); }
    static IMetricsManager* metrics();
    static IErrorManager* error();
    static UserStorage* userStorage() { return Core::userStorage(); }
    static IStorageManager* storage();
    static IQuestsManager* quests();
    static IItemsManager* items();
    static IHardCurrencyStoreManager* hardCurrencyStoreManager();
    static IRenewableItemsManager* renewableItemsManager();
    // Returns the concrete class, whose values for this launch, such as downtimeMode(), need the
    // object. Its static methods, such as screenWidth(), are called on the class and don't pass
    // through here.
    static ConfigurationManager* configuration() { return Core::configuration(); }
    static IAuthenticationManager* authentication();
    static IUserSkillsManager* userSkills();
    static IStoreManager* store();
    static IItemsStorage* itemsStorage();
    static PrivateRoomItemsStorage* privateRoomItemsStorage() { return Core::privateRoomItemsStorage(); }
    static IInventoryManager* inventory();
    static IRoomsManager* rooms();
    static IPromotionManager* promotion();
    static ICharacterCustomizationManager* characterCustomization();
    static IUserLevelManager* userLevel();
    static DownloadManager* download() { return Core::download(); }
    static IInteractionManager* interactions();

private:
    static void keepForSession(); // what has been set

    // Shared, so whoever set a service may keep a share of it beyond the session. The definitions
    // stand in QWBackend.cpp.
    static std::shared_ptr<ILocalStoreWrapper> mEncryptedLocalStore;
    static std::shared_ptr<ILocalStoreWrapper> mLocalStore;
    static std::shared_ptr<IPushNotifications> mPush;
};

} // namespace game
