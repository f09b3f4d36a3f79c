#pragma once

#include "game/BackendInterfaces/IBaseManager.h"

#include <memory>
#include <vector>

namespace game {

// The event side of every manager. Until the managers are ready after the login, all
// events wait in one list; later a manager can hold its own back for a while.
class BaseDispatcher : public rt::Owner, public virtual IBaseManager {
public:
    void queueEvents() override { mHolding = true; }
    void playEvents() override;

    // Ends the class-wide hold-back for good.
    static void playAllQueuedEvents();
    // As at the application's start; for tests that start it again.
    static void reset();

protected:
    // `ignoreQueue`: never held back.
    template <class E>
    void dispatchEvent(E event, bool ignoreQueue = false)
    {
        route(std::make_shared<E>(std::move(event)), ignoreQueue);
    }
    rt::EventDispatcher& dispatcher() override { return mDispatcher; }

private:
    using HeldEvent = std::shared_ptr<rt::Event>;

    void route(HeldEvent event, bool ignoreQueue);

    rt::EventDispatcher mDispatcher;
    bool mHolding = false;
    bool mPlaying = false;
    std::vector<HeldEvent> mHeld;
};

} // namespace game
