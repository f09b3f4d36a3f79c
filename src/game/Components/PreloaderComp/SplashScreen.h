#pragma once

#include "game/UIUtilities/GraphicLoaderManager.h"

#include <memory>

namespace rt {
class DisplayObject;
class MovieClip;
class TextField;
} // namespace rt

namespace game {

// What the player sees until the first room is there: a picture with the loader bar.
class SplashScreen {
public:
    SplashScreen();

    const std::shared_ptr<rt::MovieClip>& mc() const { return mClip; }
    std::shared_ptr<rt::TextField> messageTxt() const; // may be missing
    GraphicLoaderManager& loaderBar() { return mLoaderBar; }

private:
    void fitToScreen();
    void centre(const std::shared_ptr<rt::TextField>& field, double x, double ratio);

    std::shared_ptr<rt::MovieClip> mClip;
    GraphicLoaderManager mLoaderBar;
};

} // namespace game
