// The application from the backend's readiness on: may it start, packages, login, interface,
// frame tick and back key.
#include "game/Application/AppKernel.h"
#include "game/Application/StateMachine.h"
#include "game/Application/StringTable.h"
#include "game/Application/WindowComponents.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Error/Reporter.h"
#include "game/Backend/PackageManager/Events/PackageManagerProgressEvent.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/BackendInterfaces/IErrorManager.h"
#include "game/BackendInterfaces/IPackageManager.h"
#include "game/Components/EntrySentenceComp/EntrySentence.h"
#include "game/Components/HUDComp/IHUDPublic.h"
#include "game/Components/LineCoverComp/LineCover.h"
#include "game/Components/MustUpdateComp/MustUpdateWindow.h"
#include "game/Components/PreloaderComp/SplashScreen.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Components/Tooltips/TooltipsManager.h"
#include "game/Components/TutorialComp/Tutorial.h"
#include "game/Controllers/ErrorsController.h"
#include "game/Embed/AnimationLoader.h"
#include "game/Events/WindowOpenEvent.h"
#include "game/Helpers/RoomHelper.h"
#include "game/Helpers/TutorialHelper.h"
#include "game/Profiler/BasicInfo.h"
#include "game/Profiler/FramerateReadout.h"
#include "game/QWApp.h"
#include "game/QWBackend.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/Vantrel/CharacterFramework.h"
#include "game/Vantrel/VantrelPreloadManager.h"
#include "game/utils/EnableFeatures.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"
#include "runtime/data/Text.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/Stage.h"

#include <exception>

namespace game {
namespace {

// A double, so dividing a byte count keeps the fraction: 1572864 bytes give 1.5.
constexpr double BYTES_PER_MEGABYTE = 1024 * 1024;

// Developers may play during maintenance and with old versions.
bool hasBackDoorAccess()
{
    // The settings hold a digest and not the key, so the key from the launch parameters is hashed
    // before the comparison. Both sides must be non-empty: a launch without a key, or a build
    // without a digest in its settings, gets no access.
    const std::string& key = QWBackend::configuration()->appParams().bdAccessKey();
    const std::string expected = rt::runtime().settings.text("accessKeyDigest");
    return !key.empty() && !expected.empty() && rt::md5Hex(rt::asBytes(key)) == expected;
}

// The log is what developers have for a console.
void showLaunchParameters(rt::Json parameters)
{
    // The parameter is a copy, so this entry stays out of the log while the caller's mAppParams
    // keeps it.
    parameters.remove("bdak");
    rt::log("============== Running in debug mode ================");
    rt::log("============== APP PARAMS ================");
    rt::log(parameters.dump());
}

} // namespace

void QWApp::onCoreReady()
{
    // From here the start either stops with a message or goes on to onPackageFinishToDownload(),
    // with or without a download before it.
    GlobalEvents::dispatch("INITIAL_LOADER_SECTION_3");
    // The first context mostly comes before there is an address to report it to.
    HardwareRoomDisplay::onStage3DReady(this, [] { Reporter::instance().report(ReportEnum::STAGE_3D_INIT); });
    if (QWBackend::configuration()->remoteConsole()) showLaunchParameters(mAppParams);
    // The order matters: with developer access mayStart() isn't called at all, so neither its
    // checks nor its error and update window appear. When it returns false it has already told the
    // player why, and nothing more is started.
    if (!hasBackDoorAccess() && !mayStart()) return;
    if (QWBackend::packageManager()->havePackagesToDownload())
        downloadPackages();
    else
        onPackageFinishToDownload();
}

// This is more than a query: on refusal it shows the reason and hides the main loader, so call it
// once per start. Maintenance is tested first; if an update is required as well, the player sees
// the maintenance error and no update window.
bool QWApp::mayStart()
{
    const ConfigurationManager& configuration = *QWBackend::configuration();
    if (configuration.downtimeMode()) {
        QWBackend::error()->dispachError("ERROR_MAINTENANCE");
        onHideMainLoader();
        return false;
    }
    if (configuration.updateAlertData().type() == UpdateAlertData::ERROR_MUST_UPDATE) {
        onHideMainLoader();
        mMustUpdate = std::make_unique<MustUpdateWindow>();
        return false;
    }
    return true;
}

void QWApp::downloadPackages()
{
    IPackageManager& packages = *QWBackend::packageManager();
    GraphicLoaderManager& loaderBar = mSplashScreen->loaderBar();
    loaderBar.setStringPatternId(StringTable::DOWNLOADING_PROGRESS);
    // The total is turned into megabytes for the bar: 52428800 bytes start it at 0 of 50.
    loaderBar.setPercentage(0, packages.totalBytesToDownload() / BYTES_PER_MEGABYTE);
    loaderBar.disableAutoIncrement();
    // Elsewhere mEntrySentence stays null, which is why the finish handler tests it.
    if (ConfigurationManager::isTablet() && mSplashScreen->messageTxt()) {
        mEntrySentence = std::make_unique<EntrySentence>();
        mEntrySentence->activate(mSplashScreen->messageTxt());
    }
    // Both listeners are added before the download starts, so an event sent from within
    // startDownload() isn't missed.
    packages.addEventListener(PackageManagerEvents::PROGRESS, this, &QWApp::onPackageProgress);
    packages.addEventListener(PackageManagerEvents::COMPLETE, this, &QWApp::onPackageFinishToDownload);
    packages.startDownload();
}

void QWApp::onPackageProgress(PackageManagerProgressEvent& event)
{
    mSplashScreen->loaderBar().setPercentage(event.current, event.total);
}

// Reached from the COMPLETE event or straight from onCoreReady() when nothing had to be
// downloaded. In the second case there is no entry sentence and no listener was added, so the
// clean-up must cope with both.
void QWApp::onPackageFinishToDownload()
{
    if (mEntrySentence) mEntrySentence->deactivate();
    mEntrySentence.reset();
    QWBackend::packageManager()->removeEventListener(PackageManagerEvents::PROGRESS, this, &QWApp::onPackageProgress);
    QWBackend::packageManager()->removeEventListener(PackageManagerEvents::COMPLETE, this,
                                                     &QWApp::onPackageFinishToDownload);
    rt::runtime().keepAwake = false;

    // init() isn't run here. The state machine gets it as a callback, so the interface is built
    // when the machine calls it and not before.
    mStateMachine = std::make_unique<StateMachine>([this] { init(); });
    mHUDLayer->addChild(mStateMachine->mc());
    HardwareRoomDisplay::onStage3DReady(this, CharacterFramework::init);
    if (QWBackend::configuration()->showFPS()) {
        const auto info = std::make_shared<BasicInfo>();
        // Centred across the screen: with a screen 1024 wide and a readout 200 wide, x is (1024 -
        // 200) / 2 = 412.
        info->setPosition((ConfigurationManager::screenWidth() - info->width()) / 2, 50);
        addChild(info);
    }
}

// Runs inside the login event: the events that managers have held back come right after it,
// and everything made here receives them.
void QWApp::init()
{
    // The tutorial is made first but its init() waits until the controllers, the rooms and the HUD
    // have been set up below. For a player who has finished it the pointer stays null.
    if (!TutorialHelper::isTutorialComplete()) mTutorial = std::make_unique<Tutorial>(mTutorialLayer);
    if (EnableFeatures::loadAllAnimation)
        AnimationLoader::preLoadAllAnimations();
    else
        AnimationLoader::loadCoreAnimation();
    AppKernel::tooltipsManager()->init(mTooltipLayer);
    AppKernel::initControllers();
    RoomHelper::init();
    AppKernel::hud()->start();
    if (mTutorial) mTutorial->init();
    mWindows = std::make_unique<WindowComponents>(mTextLayer);
    mLineCover = std::make_unique<LineCover>(mTopLayer);
    mVenueLayer->addChild(AppKernel::room()->mc());
    VantrelPreloadManager::init();

    // The splash screen stays up after the interface is built, until a room background has loaded.
    GlobalEvents::addEventListener(RoomEvent::ROOM_BACKGROUND_LOADED, this, &QWApp::removeSplashScreen);
    // Comes last, so the callback finds the whole interface in place. It is tested because calling
    // an empty std::function throws.
    if (onInitialized) onInitialized();
}

void QWApp::removeSplashScreen()
{
    // One background is enough; without this line every later one would call the method again. The
    // SplashScreen object itself is kept, as onEnterFrame() goes on asking its loader bar whether
    // it is done.
    GlobalEvents::removeEventListener(RoomEvent::ROOM_BACKGROUND_LOADED, this, &QWApp::removeSplashScreen);
    removeChild(mSplashScreen->mc());
}

void QWApp::onEnterFrame()
{
    HardwareRoomDisplay* renderer = HardwareRoomDisplay::instance();
    // Until the loader bar is done, the frame is presented from here. A failure is logged and the
    // rest of the tick still runs.
    if (renderer && renderer->context3D() && !mSplashScreen->loaderBar().isDone()) {
        try {
            renderer->context3D()->present();
        } catch (const std::exception&) {
            rt::log("[ERR] could not present stage3d context.");
        }
    }
    mFramerate->update(mFrameIndex);
    // Either all listeners of the global "enterFrame" get the tick, or the room alone does. The
    // global event is separate from the display event of the same name that calls this method.
    if (RoomDisplayManager::allowFrameUpdate)
        GlobalEvents::dispatch("enterFrame");
    else if (AppKernel::room())
        AppKernel::room()->onFrame();
    ++mFrameIndex;
}

// The whole tick hangs on this one listener: while it is removed, the framerate readout, the
// global "enterFrame" and the frame counter stand still too.
void QWApp::disableUpdateFrame() { removeEventListener("enterFrame", this, &QWApp::onEnterFrame); }
void QWApp::enableUpdateFrame() { addEventListener("enterFrame", this, &QWApp::onEnterFrame); }
void QWApp::toggleFramerate() { mFramerate->toggle(); }

void QWApp::onKeyPress(rt::KeyboardEvent& event)
{
    // B stands in for the back key, except while text is being typed, where it must remain a
    // letter.
    const bool isBackKey =
        event.keyCode == rt::KeyCode::BACK || (event.keyCode == rt::KeyCode::B && !stage()->isTyping());
    if (!isBackKey) return;
    // Closes at most one thing and returns whether it did. The HUD's lists have their turn when no
    // window was closed and no modal is active.
    const auto closeSomething = [] {
        return ModalDialogsManager::CloseTopWindow() ||
               (AppKernel::hud() && !ModalDialogsManager::isModalActive() && AppKernel::hud()->closeLists());
    };
    const bool isCovered = mLineCover && mLineCover->isShown();
    // The tests run left to right, so under the line cover or during the tutorial nothing is
    // closed and the confirmation opens at once. Otherwise, with one window open, the first press
    // closes it and the next, finding nothing to close, asks whether to leave.
    if (isCovered || !TutorialHelper::isTutorialComplete() || !closeSomething())
        GlobalEvents::dispatchEvent(WindowOpenEvent(WindowOpenEvent::ON_CLOSE_CONFIRM_WINDOW_OPEN));
    // The key counts as handled in both cases: its default action is cancelled and later listeners
    // don't see it.
    event.preventDefault();
    event.stopImmediatePropagation();
}

} // namespace game
