/*
 * Connects the application to the services of its platform and then puts it on the stage. The
 * constructor fills the download manager, the two local stores of QWBackend and the native facades
 * first, because the application starts as soon as it is added to the stage. When its interface
 * has been built it calls back through onInitialized, and the store and achievement managers are
 * chosen by store type. Those two belong to the wrapper, while the facades are handed their own
 * instances.
 */
#include "game/QWAppWrapper.h"

#include "game/AneWrapper/AdColonyANE.h"
#include "game/AneWrapper/CoreMobileAne.h"
#include "game/AneWrapper/FlurryStickANE.h"
#include "game/AneWrapper/GameCenterNativeAchievementManager.h"
#include "game/AneWrapper/GoogleNativeAchievementManager.h"
#include "game/AneWrapper/GoogleNativeStoreManager.h"
#include "game/AneWrapper/GooglePlayWrapper.h"
#include "game/AneWrapper/KiipANE.h"
#include "game/AneWrapper/MediaBrixANEAndroid.h"
#include "game/AneWrapper/MobileAppTracking.h"
#include "game/AneWrapper/SponsorPayANE.h"
#include "game/AneWrapper/StoreKitNativeStoreManager.h"
#include "game/AneWrapper/TapJoyANE.h"
#include "game/AneWrapper/TrialPayANE.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Profiler/DebugLog.h"
#include "game/QWBackend.h"
#include "game/QWIosApp.h"
#include "game/Storage/CacheManager2.h"
#include "game/Storage/EncryptedLocalStoreWrapper.h"
#include "game/Storage/LocalResourcesManager2.h"
#include "game/Storage/LocalStoreWrapper.h"
#include "game/utils/Download/DownloadManager.h"
#include "runtime/Runtime.h"
#include "runtime/display/Stage.h"

namespace game {
namespace {

// Makes the Implementation and gives its ownership to the Facade. Naming the same class twice
// installs the facade class itself, which is how the services are filled off a device.
template <class Facade, class Implementation>
void install()
{
    Facade::setInstance(std::make_unique<Implementation>());
}

std::string billingKey()
{
    // The comparison is exact: "DE" picks the German key, and any other value, "de" included,
    // picks the general one.
    const bool isGerman = QWBackend::configuration()->language() == "DE";
    return rt::runtime().settings.text(isGerman ? "billingKeyDE" : "billingKey");
}

} // namespace

QWAppWrapper::QWAppWrapper(rt::Stage& stage)
{
    DebugLog::debug("Starting");
    DownloadManager::instance()->setCacheManager(std::make_shared<CacheManager2>());
    DownloadManager::instance()->setLocalResourceManager(std::make_shared<LocalResourcesManager2>());
    mQWApp = std::make_shared<QWIosApp>();
    // The callback holds a bare this, so the wrapper has to be alive whenever the application may
    // call it. It is set before the application goes on the stage, so the call can't come too
    // early.
    mQWApp->onInitialized = [this] { onAppInit(); };
    QWBackend::setEncryptedLocalStore(std::make_shared<EncryptedLocalStoreWrapper>());
    QWBackend::setLocalStore(std::make_shared<LocalStoreWrapper>());
    DebugLog::debug("adding app to Stage");
    installNativeServices();
    stage.addChild(mQWApp);
}

// Defined here because the header merely declares BaseNativeAchievementManager, and a unique_ptr
// needs the complete class to delete it.
QWAppWrapper::~QWAppWrapper() = default;

// Off a device there are no ads and no install tracking; their users check for that.
void QWAppWrapper::installNativeServices()
{
    if (!ConfigurationManager::runningOnDevice()) {
        install<GooglePlayController, GooglePlayController>();
        install<CoreMobileExtension, CoreMobileExtension>();
        install<FlurryExtension, FlurryExtension>();
        return;
    }
    install<AdColonyExtension, AdColonyANE>();
    install<TapJoyExtension, TapJoyANE>();
    install<TrialPayExtension, TrialPayANE>();
    install<KiipExtension, KiipANE>();
    install<SponsorPayExtension, SponsorPayANE>();
    install<GooglePlayController, GooglePlayWrapper>();
    install<MediaBrixExtension, MediaBrixANEAndroid>();
    install<MobileAppTrackingExtension, MobileAppTracking>();
    // Must follow the install above, which provides the instance used here.
    MobileAppTrackingExtension::instance()->init();
    install<CoreMobileExtension, CoreMobileAne>();
    install<FlurryExtension, FlurryStickANE>();
}

void QWAppWrapper::onAppInit()
{
    // For a store type other than these two, both managers stay null and the method ends at the
    // check below, before the Google Play controller's init().
    const std::string store = ConfigurationManager::platformStoreType();
    if (store == "google") {
        mStoreManager = std::make_shared<GoogleNativeStoreManager>(billingKey());
        mAchievementManager = std::make_unique<GoogleNativeAchievementManager>();
    } else if (store == "iTunes") {
        mStoreManager = std::make_shared<StoreKitNativeStoreManager>();
        mAchievementManager = std::make_unique<GameCenterNativeAchievementManager>();
    }
    if (!mAchievementManager) return;
    mAchievementManager->init();
    if (GooglePlayController::instance()) GooglePlayController::instance()->init();
}

} // namespace game
