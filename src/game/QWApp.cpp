// The application up to the start of the backend; what follows is in QWAppStart.cpp.
#include "game/QWApp.h"

#include "game/Application/AppKernel.h"
#include "game/Application/StateMachine.h"
#include "game/Application/StringsTranslator.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Application/WindowComponents.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/CoreSDKEvents.h"
#include "game/Backend/Error/Reporter.h"
#include "game/BackendInterfaces/IErrorManager.h"
#include "game/Components/EntrySentenceComp/EntrySentence.h"
#include "game/Components/LineCoverComp/LineCover.h"
#include "game/Components/MustUpdateComp/MustUpdateWindow.h"
#include "game/Components/PreloaderComp/SplashScreen.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Components/Tooltips/TooltipsManager.h"
#include "game/Components/TutorialComp/Tutorial.h"
#include "game/Controllers/ErrorsController.h"
#include "game/Controllers/iTunesStoreController.h"
#include "game/Profiler/FramerateReadout.h"
#include "game/QWBackend.h"
#include "game/Renderer/HWConfiguration.h"
#include "game/Renderer/HWRD2.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/UIUtilities/ModalDialogs/SimpleDialogsManager.h"
#include "game/UIUtilities/TimeManager.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"
#include "runtime/data/Text.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/Stage.h"
#include "runtime/events/UncaughtErrors.h"

#include <cmath>

namespace game {
namespace {

// Both the timer's interval and the unit that reportTime() counts in, in ms.
constexpr double REPORT_TIMEOUT = 30'000;
constexpr const char* PACKAGE = "app:"; // address of the files that ship with the game

// ReadLoaderParameters() copies just these names into mAppParams; a new launch parameter has to be
// added here to reach the backend that way.
constexpr const char* LAUNCH_PARAMETERS[] = {"refererId",     "platform",  "bdak",     "request_ids",
                                             "refererUserId", "networkId", "campaign", "nan_pid"};

bool isPhoneLayout() { return ConfigurationManager::isIPhone() || ConfigurationManager::isIPodTouch4(); }

} // namespace

// Does what needs no stage: shows the splash screen and starts the load timer, so that a slow
// start is reported from here on. The rest waits for onAddedToStage().
QWApp::QWApp() : mReportTimer(*rt::runtime().loop, REPORT_TIMEOUT), mFramerate(std::make_shared<FramerateReadout>())
{
    rt::runtime().keepAwake = true;
    addEventListener("addedToStage", this, &QWApp::onAddedToStage);
    GlobalEvents::addEventListener(HIDE_MAIN_LOADER, this, &QWApp::onHideMainLoader);
    Symbols::init();
    mSplashScreen = std::make_unique<SplashScreen>();
    addChild(mSplashScreen->mc());
    mReportTimer.onTick(this, [this] { reportTime(); });
    mReportTimer.start();
    rt::log(rt::runtime().osName());
    mInstance = this;
}

QWApp::~QWApp() { mInstance = nullptr; }

// A second call replaces the controller and destroys the first one.
void QWApp::setITuneStoreWrapper(rt::Service& storeKit)
{
    mStoreKitSales = std::make_unique<iTunesStoreController>(storeKit);
}

// Minutes since the start, in halves.
void QWApp::reportTime()
{
    // Adding 0.5 before floor rounds to the nearest half minute, so a slightly late tick does not
    // show: 90,200 ms is 3.007 units, gives 3 and is reported as 1.5.
    const double halves = std::floor(rt::runtime().clock->now() / REPORT_TIMEOUT + 0.5);
    Reporter::instance().report(ReportEnum::LOAD_TIMER, {rt::numberToText(halves / 2)});
}

void QWApp::onAddedToStage()
{
    // Being added to the stage again must not run this setup twice.
    removeEventListener("addedToStage", this, &QWApp::onAddedToStage);
    // Without a stage3D the setup goes on with no context requested. Where there is one, the
    // listeners go in before the request, so that its answer cannot be missed.
    if (const auto stage3D = rt::runtime().stage3D) {
        stage3D->addEventListener(rt::Stage3D::CONTEXT3D_CREATE, this, &QWApp::onContext3DCreated);
        stage3D->addEventListener("error", this, &QWApp::onContext3DError);
        stage3D->requestContext3D();
    }
    attachLayers();
    addEventListener("enterFrame", this, &QWApp::onEnterFrame);
    GlobalEvents::addEventListener("DISABLE_UPDATE_FRAME", this, &QWApp::disableUpdateFrame);
    GlobalEvents::addEventListener("ENABLE_UPDATE_FRAME", this, &QWApp::enableUpdateFrame);
    initInterfaceServices();

    // Listening starts before QWBackend::init() below, so that a signal sent during that call is
    // not missed. The launch parameters must be read before it too, as it is handed mAppParams.
    QWBackend::addEventListener(CoreSDKEvents::CORE_READY, this, &QWApp::onCoreReady);
    ReadLoaderParameters();
    rt::uncaughtErrors().addEventListener(rt::UncaughtErrorEvent::UNCAUGHT_ERROR, this, &QWApp::onUncaughtError);
    QWBackend::init(false, PACKAGE, mAppParams);
    mErrors = std::make_unique<ErrorsController>();
    GlobalEvents::addEventListener("BackdoorFramerateHack", this, &QWApp::toggleFramerate);
    stage()->addEventListener(rt::KeyboardEvent::KEY_DOWN, this, &QWApp::onKeyPress);
}

void QWApp::attachLayers()
{
    addChild(mMainLayer);
    // Later layers are drawn over earlier ones, so this list is the stacking order, from
    // mVenueLayer at the bottom to mTopLayer.
    for (const auto& layer :
         {mVenueLayer, mHUDLayer, mModalLayer, mTextLayer, mSimpleModalLayer, mTutorialLayer, mTooltipLayer, mTopLayer})
        mMainLayer->addChild(layer);
    mHUDLayer->cacheAsBitmap = !ConfigurationManager::isLD();
    // Outside mMainLayer and added after it, so it stays above the layers and apart from what is
    // done to them.
    addChild(mFramerate);
}

void QWApp::initInterfaceServices()
{
    const double width = ConfigurationManager::screenWidth(), height = ConfigurationManager::screenHeight();
    constexpr double FINGERTIP_MM = 8, PHONE_MM = 150, TABLET_MM = 220; // and how wide screens are
    // The screen's width times 8 mm over its assumed width in mm: 1,100 on a tablet gives 1,100 *
    // 8 / 220 = 40.
    stage()->fingertip = width * FINGERTIP_MM / (isPhoneLayout() ? PHONE_MM : TABLET_MM);
    ModalDialogsManager::init(mModalLayer, Symbols::getSymbol("ModalDialogsBGSymbol"), width, height, isPhoneLayout());
    SimpleDialogsManager::init(mSimpleModalLayer, width, height);
    // A tooltip left from the dialog before could otherwise stay on screen over the new one.
    ModalDialogsManager::addEventListener(ModalDialogEvents::TOP_MODAL_DIALOG_CHANGED, AppKernel::tooltipsManager(),
                                          &TooltipsManager::hideAllTooltips);
    ModalDialogsManager::resize();
    TimeManager::init(*mMainLayer);
    // A file that cannot be read gives init() an empty text instead of stopping the start.
    StringsTranslator::init(rt::readTextFile(rt::runtime().folders.package / "strings.xml").value_or(""));
}

void QWApp::ReadLoaderParameters()
{
    for (const char* name : LAUNCH_PARAMETERS)
        if (const std::string value = rt::runtime().settings.text(name); !value.empty()) mAppParams.set(name, value);
}

// Also after each loss of the context.
void QWApp::onContext3DCreated()
{
    rt::Context3D& context = *rt::runtime().stage3D->context3D();
    // The display outlives a lost context: it gets the new one here, and the setup below is left
    // to the first time.
    if (HardwareRoomDisplay::instance()) {
        Reporter::instance().report(ReportEnum::STAGE_3D_INIT);
        return HardwareRoomDisplay::instance()->setContex3D(*stage(), context);
    }

    // The room is looked up at each call, since none may exist yet when the display is made;
    // without a room the answer is false.
    HardwareRoomDisplay::setInstance(
        std::make_unique<HWRD2>([] { return AppKernel::room() && AppKernel::room()->inPrivateRoom(); }));
    HardwareRoomDisplay::instance()->setContex3D(*stage(), context);
    HardwareRoomDisplay::instance()->deviceScaleFactor = ConfigurationManager::deviceScaleFactor();
    HWConfiguration::setResolution(ConfigurationManager::screenWidth(), ConfigurationManager::screenHeight());
}

// A context that fails ends the game, unlike a missing stage3D; the reports must go before exit().
void QWApp::onContext3DError()
{
    QWBackend::error()->reportError("Error", "init stage3d: no usable graphics driver");
    rt::log("->error init stage3d. shutting down.");
    rt::runtime().exit();
}

// Only where no entry object has already dealt with the error.
void QWApp::onUncaughtError(rt::UncaughtErrorEvent& event)
{
    // Listeners that come after this one do not see the error.
    event.stopImmediatePropagation();
    QWBackend::error()->reportError("Error", event.text);
    Reporter::instance().report(ReportEnum::EXCEPTION, {event.text});
    rt::log("UNCAUGHT ERROR:" + event.text);
}

void QWApp::onHideMainLoader()
{
    // The timer stops first, so that no load time is reported after completion.
    mReportTimer.stop();
    Reporter::instance().report(ReportEnum::REPORT_COMPLETE);
    // Comes last, because it may switch the reporter off and the completion must still go out.
    Reporter::instance().setEneble(!QWBackend::configuration()->stopReportAfterLogin());
}

} // namespace game
