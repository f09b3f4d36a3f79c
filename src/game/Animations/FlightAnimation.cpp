/*
 * Moves a clip along a curve while its alpha changes, then completes at once or after the clip has
 * played its arrival.
 */
#include "game/Animations/FlightAnimation.h"

#include "runtime/display/MovieClip.h"

namespace game {
namespace {

constexpr double FLIGHT_SECONDS = 0.8;

} // namespace

FlightAnimation::FlightAnimation(Clip clip, Layer layer, const Flight& flight)
    : mClip(std::move(clip)), mLayer(std::move(layer))
{
    mClip->setPosition(flight.way.start.x, flight.way.start.y);
    mLayer->addChild(mClip);
    const auto step = [this, flight, alpha = mClip->alpha()](double part) {
        const rt::Point place = flight.way.at(part);
        mClip->setPosition(place.x, place.y);
        // From alpha 1 to 0.5, a part of 0.5 gives 0.75.
        mClip->setAlpha(alpha + (flight.alpha - alpha) * part);
        if (part < 1) return;
        if (flight.onArrival) flight.onArrival();
        if (flight.showsArrival)
            arrive();
        else
            complete();
    };
    mTween.start(FLIGHT_SECONDS, flight.ease, step, flight.delaySeconds);
}

// Also ends a flight that is still under way.
FlightAnimation::~FlightAnimation() { mLayer->removeChild(mClip); }

void FlightAnimation::arrive()
{
    // Listens before playing, so that the signal can't be missed.
    mClip->addEventListener("AnimationDone", this, &FlightAnimation::complete);
    mClip->gotoAndStop(1);
    mClip->play();
}

} // namespace game
