#pragma once

#include "runtime/data/Json.h"
#include "runtime/display/DisplayObjectContainer.h"
#include "runtime/loop/Loop.h"

#include <functional>
#include <memory>

namespace rt {
class KeyboardEvent;
class Service;
class UncaughtErrorEvent;
} // namespace rt

namespace game {

class EntrySentence;
class ErrorsController;
class FramerateReadout;
class LineCover;
class MustUpdateWindow;
class PackageManagerProgressEvent;
class SplashScreen;
class StateMachine;
class Tutorial;
class WindowComponents;
class iTunesStoreController;

// The application: the layers of everything on the screen, the start-up, and the frame tick.
class QWApp : public rt::Sprite {
public:
    static constexpr const char* HIDE_MAIN_LOADER = "HIDE_MAIN_LOADER";

    QWApp(); // starts once it is added to the stage
    ~QWApp() override;
    static QWApp* instance() { return mInstance; }

    std::function<void()> onInitialized; // called when the interface has been built
    // Sells through this store kit from now on.
    void setITuneStoreWrapper(rt::Service& storeKit);

protected:
    // Fills mAppParams with what the application was launched with.
    virtual void ReadLoaderParameters();
    rt::Json mAppParams = rt::Json::object();

private:
    // From the constructor to the start of the backend.
    void onAddedToStage();
    void attachLayers();
    void initInterfaceServices();
    void onContext3DCreated();
    void onContext3DError();
    void onUncaughtError(rt::UncaughtErrorEvent& event);
    void reportTime();
    void onHideMainLoader();

    // From the backend's readiness to the game.
    void onCoreReady();
    bool mayStart();
    void downloadPackages();
    void onPackageProgress(PackageManagerProgressEvent& event);
    void onPackageFinishToDownload();
    void init();
    void removeSplashScreen();

    // While the game runs.
    void onEnterFrame();
    void disableUpdateFrame();
    void enableUpdateFrame();
    void toggleFramerate();
    void onKeyPress(rt::KeyboardEvent& event);

    static inline QWApp* mInstance = nullptr;

    // Bottom to top; all but the first lie in the first.
    std::shared_ptr<rt::Sprite> mMainLayer = std::make_shared<rt::Sprite>();
    std::shared_ptr<rt::Sprite> mVenueLayer = std::make_shared<rt::Sprite>();
    std::shared_ptr<rt::Sprite> mHUDLayer = std::make_shared<rt::Sprite>();
    std::shared_ptr<rt::Sprite> mModalLayer = std::make_shared<rt::Sprite>();
    std::shared_ptr<rt::Sprite> mTextLayer = std::make_shared<rt::Sprite>();
    std::shared_ptr<rt::Sprite> mSimpleModalLayer = std::make_shared<rt::Sprite>();
    std::shared_ptr<rt::Sprite> mTutorialLayer = std::make_shared<rt::Sprite>();
    std::shared_ptr<rt::Sprite> mTooltipLayer = std::make_shared<rt::Sprite>();
    std::shared_ptr<rt::Sprite> mTopLayer = std::make_shared<rt::Sprite>();

    std::unique_ptr<SplashScreen> mSplashScreen;
    rt::Timer mReportTimer;
    std::shared_ptr<FramerateReadout> mFramerate;
    unsigned mFrameIndex = 0;

    std::unique_ptr<ErrorsController> mErrors;
    std::unique_ptr<MustUpdateWindow> mMustUpdate;
    std::unique_ptr<iTunesStoreController> mStoreKitSales;
    std::unique_ptr<EntrySentence> mEntrySentence; // while packages download
    std::unique_ptr<StateMachine> mStateMachine;
    std::unique_ptr<Tutorial> mTutorial;
    std::unique_ptr<WindowComponents> mWindows;
    std::unique_ptr<LineCover> mLineCover;
};

} // namespace game
