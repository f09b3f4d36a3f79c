#pragma once

#include "runtime/events/Event.h"
#include "runtime/events/Owner.h"

#include <array>
#include <cstdint>
#include <cstring>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <unordered_map>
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
        add(
            type, owner, keyOf(owner, method), [owner, method](Event& event) { (owner->*method)(as<E>(event)); },
            options);
    }
    template <class O, class C>
    void addEventListener(std::string_view type, O* owner, void (C::*method)(), ListenerOptions options = {})
    {
        add(
            type, owner, keyOf(owner, method), [owner, method](Event&) { (owner->*method)(); }, options);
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
    bool dispatchEvent(Event& event);
    bool dispatchEvent(Event&& event) { return dispatchEvent(event); }

protected:
    // Takes the event along its way: here only to this dispatcher's own listeners.
    virtual void deliver(Event& event) { runListeners(event, EventPhase::atTarget); }
    // Runs this dispatcher's listeners for one phase.
    void runListeners(Event& event, EventPhase phase);
    // The first listener of this type came, or the last one left.
    virtual void listenedTo(std::string_view type, bool listened) {}

private:
    struct Key {
        const void* owner = nullptr;
        std::array<unsigned char, 16> method{};
        bool operator==(const Key&) const = default;
    };
    struct Listener;
    using Listeners = std::vector<std::shared_ptr<Listener>>;

    // dynamic_cast costs more than most listeners do, and the type is nearly always the very one asked for.
    template <class E>
    static E& as(Event& event)
    {
        if constexpr (std::is_same_v<E, Event>)
            return event;
        else if (typeid(event) == typeid(E))
            return static_cast<E&>(event);
        else
            return dynamic_cast<E&>(event);
    }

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

    // A dispatch holds on to the list it runs; changes made meanwhile go to a copy.
    static Listeners& forChange(std::shared_ptr<Listeners>& list);

    struct Hash : std::hash<std::string_view> {
        using is_transparent = void;
    };
    std::unordered_map<std::string, std::shared_ptr<Listeners>, Hash, std::equal_to<>> mListeners;
};

} // namespace rt
