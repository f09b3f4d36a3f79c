#pragma once

#include "runtime/events/EventDispatcher.h"

namespace game {

// The interface's application-wide event bus: synchronous, in order of adding. Carries
// the game tick "enterFrame".
class GlobalEvents {
public:
    template <class O, class M>
    static void addEventListener(std::string_view type, O* owner, M method, rt::ListenerOptions options = {})
    {
        bus().addEventListener(type, owner, method, options);
    }
    template <class O, class M>
    static void removeEventListener(std::string_view type, O* owner, M method)
    {
        bus().removeEventListener(type, owner, method);
    }
    static rt::ListenerId listen(std::string_view type, const rt::Owner* owner,
                                 std::function<void(rt::Event&)> listener)
    {
        return bus().listen(type, owner, std::move(listener));
    }
    static void unlisten(rt::ListenerId id) { bus().unlisten(id); }
    static void dispatchEvent(rt::Event& event)
    {
        if (witness) witness(event);
        bus().dispatchEvent(event);
    }
    static void dispatchEvent(rt::Event&& event) { dispatchEvent(event); }
    // An event that is only its type.
    static void dispatch(std::string type) { dispatchEvent(rt::Event(std::move(type))); }

    static inline std::function<void(const rt::Event&)> witness; // sees every event before its listeners

private:
    static rt::EventDispatcher& bus();
};

} // namespace game
