#pragma once

#include "runtime/display/DisplayObjectContainer.h"

#include <memory>
#include <string>

namespace rt {
class Bitmap;
class UncaughtErrorEvent;
} // namespace rt

namespace game {

class MobileAppTracking;

// The entry of the game: chooses the device class, shows a picture at once, and makes the
// application a moment later. Each store's build has a subclass.
class QW_Mobile : public rt::Sprite {
public:
    QW_Mobile();
    ~QW_Mobile() override;

    // Call once, when the object stands on the stage.
    void start();

protected:
    virtual std::string getDeviceID() const = 0;
    virtual bool isAndroidDevice() const = 0;

private:
    void installUncaughtErrorListener();
    void installFocusListener();
    void loadSplashImage();
    void onFrame();
    void onUncaughtError(rt::UncaughtErrorEvent& event);
    void onExiting();
    void onDeactivate();
    void onActivate();

    std::unique_ptr<MobileAppTracking> mInstallReporter;
    std::shared_ptr<rt::Bitmap> mSplashImage;
    int mFrame = 0;
};

} // namespace game
