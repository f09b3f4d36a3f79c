#pragma once

#include "runtime/events/Event.h"
#include "runtime/events/Owner.h"

#include <array>
#include <cstdint>
#include <cstring>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace rt {

struct ListenerOptions {
    bool capture = false;
    int priority = 0; // higher runs first, then order of adding
};

using ListenerId = std::uint64_t;

// Synchronous dispatch by priority, then in order of adding, over a snapshot:
// listeners may add or remove any listener, dispatch again, or destroy anything
// but the dispatcher itself. The same type, owner and method added twice is one
// listener. An exception ends its own listener only.
class EventDispatcher : public Owner {
public:
    EventDispatcher();
    ~EventDispatcher() override;
    EventDispatcher(const EventDispatcher&) = delete;
    EventDispatcher& operator=(const EventDispatcher&) = delete;

    template <class O, class C, class E>
    void addEventListener(std::string_view type, O* owner, void (C::*method)(E&), ListenerOptions options = {})
    {
        add(type, owner, keyOf(owner, method),
            [owner, method](Event& event) {
                if constexpr (std::is_same_v<E, Event>)
                    (owner->*method)(event);
                else
                    (owner->*method)(dynamic_cast<E&>(event));
            },
            options);
    }
    template <class O, class C>
    void addEventListener(std::string_view type, O* owner, void (C::*method)(), ListenerOptions options = {})
    {
        add(type, owner, keyOf(owner, method), [owner, method](Event&) { (owner->*method)(); }, options);
    }
    template <class O, class M>
    void removeEventListener(std::string_view type, O* owner, M method, bool capture = false)
    {
        remove(type, keyOf(owner, method), capture);
    }

    // For a function that isn't a method; the id takes it off again.
    ListenerId listen(std::string_view type, const Owner* owner, std::function<void(Event&)> listener,
                      ListenerOptions options = {});
    void unlisten(ListenerId id);

    bool hasEventListener(std::string_view type) const;

    // True unless a listener prevented the default.
    virtual bool dispatchEvent(Event& event);
    bool dispatchEvent(Event&& event) { return dispatchEvent(event); }

protected:
    // Runs this node's listeners for one phase.
    void runListeners(Event& event, EventPhase phase);
    static void setTarget(Event& event, EventDispatcher* target) { event.mTarget = target; }

private:
    struct Key {
        const void* owner = nullptr;
        std::array<unsigned char, 16> method{};
        bool operator==(const Key&) const = default;
    };
    struct Listener;
    using Listeners = std::vector<std::shared_ptr<Listener>>;

    template <class O, class M>
    static Key keyOf(O* owner, M method)
    {
        static_assert(sizeof(method) <= sizeof(Key::method));
        Key key{static_cast<const void*>(static_cast<const Owner*>(owner)), {}};
        std::memcpy(key.method.data(), &method, sizeof(method));
        return key;
    }

    ListenerId add(std::string_view type, const Owner* owner, const Key& key, std::function<void(Event&)> call,
                   ListenerOptions options);
    void remove(std::string_view type, const Key& key, bool capture);

    std::map<std::string, std::shared_ptr<const Listeners>, std::less<>> mListeners;
};

} // namespace rt
