/*
 * Brings the game up from launch to the making of the application. start() installs the listeners,
 * sets the device class, sizes the stage and begins loading the splash picture. onFrame() then
 * counts frames, takes the picture away and adds a QWAppWrapper, which puts the application on the
 * stage. The loader's callback and onFrame() share mFrame and mSplashImage, so a picture may come
 * in time, late or not at all. On Android the focus events also silence the sound and slow the
 * frames in the background.
 */
#include "game/QW_Mobile.h"

#include "game/AneWrapper/MobileAppTracking.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/BackendInterfaces/IErrorManager.h"
#include "game/Controllers/SoundController.h"
#include "game/QWAppWrapper.h"
#include "game/QWBackend.h"
#include "game/utils/URLTranslator.h"
#include "runtime/Runtime.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Stage.h"
#include "runtime/events/UncaughtErrors.h"
#include "runtime/sound/Sound.h"

#include <exception>
#include <typeinfo>

namespace game {
namespace {

constexpr int LAST_FRAME = 30; // the picture stands for half a second
constexpr double FRAME_RATE = 60, FRAME_RATE_IN_BACKGROUND = 4;

std::string describe(const rt::UncaughtErrorEvent& event)
{
    // Rethrowing is the way to get at the type of a stored exception, so event.error must hold
    // one. What derives from std::exception is described by its message and its actual type;
    // anything else falls to the second handler, which has just the event's own text.
    try {
        std::rethrow_exception(event.error);
    } catch (const std::exception& error) {
        return std::string("errorId:0 msg:") + error.what() + " name:" + typeid(error).name() +
               " callstack:null toString:" + error.what();
    } catch (...) {
        return "errorId:0callstack:null text:" + event.text + " error:null toString:" + event.type();
    }
}

} // namespace

// Defined here, where MobileAppTracking is a complete class that the unique_ptr can delete.
QW_Mobile::QW_Mobile() = default;
QW_Mobile::~QW_Mobile() = default;

void QW_Mobile::start()
{
    // First, so that errors in the steps below are caught as well. The device must be set before
    // the screen's size is asked for.
    installUncaughtErrorListener();
    if (isAndroidDevice()) installFocusListener();
    ConfigurationManager::setDevice(getDeviceID());
    rt::runtime().stage->resize(ConfigurationManager::screenWidth(), ConfigurationManager::screenHeight());
    rt::log("device:" + ConfigurationManager::device());
    mInstallReporter = std::make_unique<MobileAppTracking>();
    mInstallReporter->init();
    addEventListener("enterFrame", this, &QW_Mobile::onFrame);
    loadSplashImage();
}

void QW_Mobile::installUncaughtErrorListener()
{
    rt::uncaughtErrors().addEventListener(rt::UncaughtErrorEvent::UNCAUGHT_ERROR, this, &QW_Mobile::onUncaughtError);
}

void QW_Mobile::onUncaughtError(rt::UncaughtErrorEvent& event)
{
    const std::string text = describe(event);
    rt::log(text);
    event.stopImmediatePropagation();
    // An error can come before the backend exists; then the log line above is its sole record.
    if (QWBackend::error()) QWBackend::error()->reportError("Error", text);
}

void QW_Mobile::installFocusListener()
{
    rt::Runtime& runtime = rt::runtime();
    runtime.addEventListener("exiting", this, &QW_Mobile::onExiting);
    runtime.addEventListener("deactivate", this, &QW_Mobile::onDeactivate);
    runtime.addEventListener("activate", this, &QW_Mobile::onActivate);
}

void QW_Mobile::onExiting()
{
    rt::log("APP EXITING!");
    SoundController::suspendAudio();
    rt::runtime().sound->stopAll();
}

void QW_Mobile::onDeactivate()
{
    rt::log("APP DEACTIVATING!");
    SoundController::suspendAudio();
    // Off a device the rate stays as it is. onActivate() sets the full rate in either case, which
    // changes nothing if it wasn't lowered.
    if (ConfigurationManager::runningOnDevice()) rt::runtime().stage->frameRate = FRAME_RATE_IN_BACKGROUND;
}

void QW_Mobile::onActivate()
{
    rt::log("APP ACTIVATING!");
    SoundController::resumeAudio();
    rt::runtime().stage->frameRate = FRAME_RATE;
}

// As high as the screen and in its middle; decoded beside the loop.
void QW_Mobile::loadSplashImage()
{
    const rt::Path file = rt::runtime().folders.package / URLTranslator::getSplashScreenURL_image();
    rt::runtime().loop->async<rt::Image>(
        this,
        [file] {
            // Runs beside the loop, so it touches no member and has its own copy of the path. If
            // it throws there is no picture, and onFrame() logs that and goes on.
            const auto bytes = rt::readFile(file);
            if (!bytes) throw std::runtime_error(file.string() + " can't be read");
            return rt::decodeImage(*bytes, file.string());
        },
        [this](rt::Image image) {
            // A picture that arrives after its time is dropped: onFrame() no longer runs, so
            // nothing would take it off the stage.
            if (mFrame >= LAST_FRAME) return;
            mSplashImage = std::make_shared<rt::Bitmap>(std::make_shared<rt::BitmapData>(std::move(image)), true);
            // Scaled before it is placed, as the x position needs the scaled width. A picture of
            // 800 by 600 on a screen of 1920 by 1200 gets scale 2 and width 1600, so x is 160.
            mSplashImage->setScale(ConfigurationManager::screenHeight() / mSplashImage->height());
            mSplashImage->setX((ConfigurationManager::screenWidth() - mSplashImage->width()) / 2);
            stage()->addChild(mSplashImage);
        });
}

void QW_Mobile::onFrame()
{
    if (++mFrame < LAST_FRAME) return;
    // Without this the next frame would add a second wrapper.
    removeEventListener("enterFrame", this, &QW_Mobile::onFrame);
    if (mSplashImage)
        mSplashImage->removeFromParent();
    else
        rt::log("not found:" + URLTranslator::getSplashScreenURL_image());
    mSplashImage.reset();
    addChild(std::make_shared<QWAppWrapper>(*stage()));
}

} // namespace game
