/*
 * Sends a manager's events on or holds them back. route takes the first rule that fits:
 * ignoreQueue sends at once, the class-wide hold fills one list shared by all managers, and a
 * manager's own hold fills mHeld. Both lists are played in order of arrival.
 */
#include "game/Backend/BaseDispatcher.h"

#include <utility>

namespace game {

namespace {

bool holdingAll = true;

std::vector<std::function<void()>>& heldByAll()
{
    static std::vector<std::function<void()>> held;
    return held;
}

} // namespace

void BaseDispatcher::route(HeldEvent event, bool ignoreQueue)
{
    if (ignoreQueue)
        mDispatcher.dispatchEvent(*event);
    else if (holdingAll)
        heldByAll().push_back([this, life = life(), event = std::move(event)] {
            // The manager may be gone by the time the list is played.
            if (!life.expired()) mDispatcher.dispatchEvent(*event);
        });
    else if (mHolding)
        mHeld.push_back(std::move(event));
    else
        mDispatcher.dispatchEvent(*event);
}

// Listeners may add to the list while it is played, so both walks go by index.
void BaseDispatcher::playAllQueuedEvents()
{
    for (std::size_t i = 0; i < heldByAll().size(); ++i) {
        // Moved out first, because a listener's new event may reallocate the vector.
        const auto play = std::move(heldByAll()[i]);
        play();
    }
    heldByAll().clear();
    holdingAll = false;
}

void BaseDispatcher::reset()
{
    heldByAll().clear();
    holdingAll = true;
}

void BaseDispatcher::playEvents()
{
    // A nested walk would meet entries already moved from, which are null.
    if (mPlaying) return;
    mPlaying = true;
    for (std::size_t i = 0; i < mHeld.size(); ++i) {
        const HeldEvent event = std::move(mHeld[i]);
        mDispatcher.dispatchEvent(*event);
    }
    mHolding = false;
    mHeld.clear();
    mPlaying = false;
}

} // namespace game
