/*
 * Lets a piece of loot fade in, jump in a bow to a random place near its origin, and spring back
 * into shape on landing. Two tweens with the same delay run side by side; when the flight ends,
 * its tween is used again for the landing, and only then is the piece handed to the callback.
 */
#include "game/Animations/RewardAnimation.h"

#include "game/Animations/Curve.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "runtime/Runtime.h"
#include "runtime/display/MovieClip.h"

#include <algorithm>
#include <cmath>

namespace game {
namespace {

// Pieces land on the front half of an ellipse around the object.
constexpr double ELLIPSE_WIDTH = 80, ELLIPSE_HEIGHT = 60; // halves, in units of the drawing
constexpr double BORDER = 40;                             // pixels at the screen's edges
constexpr double JUMP_HEIGHT = 80;
constexpr double SQUASH_SCALE = 0.52;
constexpr double APPEAR_SECONDS = 0.3, JUMP_SECONDS = 0.8, SQUASH_SECONDS = 0.2;

} // namespace

RewardAnimation::RewardAnimation(std::shared_ptr<rt::MovieClip> clip, double delaySeconds, OnComplete onComplete)
    : mClip(std::move(clip)), mOnComplete(std::move(onComplete)), mScaleY(mClip->scaleY())
{
    mClip->setScaleY(0.5);
    mClip->setAlpha(0);
    const rt::Point start{mClip->x(), mClip->y()}, end = landingPoint();
    // The bow passes 80 above the higher of both ends: for y 300 and 340 its waypoint is at 220.
    const auto way = Curve::through(start, {(start.x + end.x) / 2, std::min(start.y, end.y) - JUMP_HEIGHT}, end);
    mAppearing.start(
        APPEAR_SECONDS, Tween::QUADRATIC_OUT,
        [this](double part) {
            mClip->setAlpha(part);
            mClip->setScaleY(0.5 + part / 2);
        },
        delaySeconds);
    mFlight.start(
        JUMP_SECONDS, Tween::LINEAR,
        [this, way](double part) {
            const rt::Point place = way.at(part);
            mClip->setPosition(place.x, place.y);
            // Tween passes exactly 1 in its last step, and only once, so the piece lands once.
            if (part == 1) land();
        },
        delaySeconds);
}

rt::Point RewardAnimation::landingPoint() const
{
    const double scale = ConfigurationManager::deviceScaleFactor();
    const double width = ELLIPSE_WIDTH * scale, height = ELLIPSE_HEIGHT * scale;
    // At scale 1, a random number of 0.5 gives dx = floor(80.5) - 80 = 0 and dy = 60, straight in
    // front; dx = -80 gives dy = 0, level with the object.
    const double dx = std::floor(rt::runtime().randomNumber() * (2 * width + 1)) - width;
    const double dy = std::sqrt(1 - dx * dx / (width * width)) * height;

    const rt::DisplayObject& layer = *mClip->parent();
    const rt::Point screen = layer.localToGlobal({mClip->x() + dx, mClip->y() + dy});
    // The border is kept in stage pixels, then turned back into the layer's units. std::clamp
    // needs the screen to be at least 80 wide and high.
    return layer.globalToLocal({std::clamp(screen.x, BORDER, ConfigurationManager::screenWidth() - BORDER),
                                std::clamp(screen.y, BORDER, ConfigurationManager::screenHeight() - BORDER)});
}

void RewardAnimation::land()
{
    // The tween has already stopped and runs a copy of its step, so it can be started anew from
    // within it.
    mFlight.start(SQUASH_SECONDS, Tween::QUADRATIC_OUT, [this](double part) {
        mClip->setScaleY(SQUASH_SCALE + (mScaleY - SQUASH_SCALE) * part);
        if (part < 1) return;
        complete();
        // The clip isn't removed here; it stays where it landed, for the callback's receiver.
        if (mOnComplete) mOnComplete(mClip);
    });
}

} // namespace game
