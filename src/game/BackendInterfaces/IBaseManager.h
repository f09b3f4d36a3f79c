/*
 * Gives each manager interface the same way to subscribe to events: the methods here forward to
 * the dispatcher that the implementing class supplies through dispatcher(). Callers can subscribe
 * but can't dispatch, because that accessor is protected.
 */
#pragma once

#include "runtime/events/EventDispatcher.h"

namespace game {

// What every manager offers the interface: its events, and holding them back for a while.
class IBaseManager {
public:
    virtual ~IBaseManager() = default;

    template <class O, class M>
    void addEventListener(std::string_view type, O* owner, M method)
    {
        dispatcher().addEventListener(type, owner, method);
    }
    template <class O, class M>
    void removeEventListener(std::string_view type, O* owner, M method)
    {
        dispatcher().removeEventListener(type, owner, method);
    }
    // Keep the returned id if the listener is to be removed singly, since unlisten takes nothing
    // else.
    rt::ListenerId listen(std::string_view type, const rt::Owner* owner, std::function<void(rt::Event&)> listener)
    {
        return dispatcher().listen(type, owner, std::move(listener));
    }
    void unlisten(rt::ListenerId id) { dispatcher().unlisten(id); }

    virtual void queueEvents() = 0;
    virtual void playEvents() = 0;

protected:
    virtual rt::EventDispatcher& dispatcher() = 0;
};

} // namespace game
