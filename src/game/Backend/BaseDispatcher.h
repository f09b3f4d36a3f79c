#pragma once

#include "runtime/events/EventDispatcher.h"

#include <memory>
#include <vector>

namespace game {

// The event side of every manager. Until the managers are ready after the login, all
// events wait in one list; later a manager can hold its own back for a while.
class BaseDispatcher : public rt::Owner {
public:
    template <class O, class M>
    void addEventListener(std::string_view type, O* owner, M method)
    {
        mDispatcher.addEventListener(type, owner, method);
    }
    template <class O, class M>
    void removeEventListener(std::string_view type, O* owner, M method)
    {
        mDispatcher.removeEventListener(type, owner, method);
    }
    rt::ListenerId listen(std::string_view type, const rt::Owner* owner, std::function<void(rt::Event&)> listener)
    {
        return mDispatcher.listen(type, owner, std::move(listener));
    }
    void unlisten(rt::ListenerId id) { mDispatcher.unlisten(id); }

    void queueEvents() { mHolding = true; }
    void playEvents();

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

private:
    using HeldEvent = std::shared_ptr<rt::Event>;

    void route(HeldEvent event, bool ignoreQueue);

    rt::EventDispatcher mDispatcher;
    bool mHolding = false;
    bool mPlaying = false;
    std::vector<HeldEvent> mHeld;
};

} // namespace game
