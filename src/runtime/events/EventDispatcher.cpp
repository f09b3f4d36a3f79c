#include "runtime/events/EventDispatcher.h"

#include "runtime/events/UncaughtErrors.h"

#include <algorithm>

namespace rt {

struct EventDispatcher::Listener {
    ListenerId id;
    Key key;
    std::weak_ptr<const void> ownerLife;
    std::function<void(Event&)> call;
    ListenerOptions options;
    bool removed = false;
};

namespace {

ListenerId nextListenerId()
{
    static ListenerId last = 0;
    return ++last;
}

} // namespace

EventDispatcher::EventDispatcher() = default;
EventDispatcher::~EventDispatcher() = default;

ListenerId EventDispatcher::listen(std::string_view type, const Owner* owner, std::function<void(Event&)> listener,
                                   ListenerOptions options)
{
    return add(type, owner, {}, std::move(listener), options);
}

ListenerId EventDispatcher::add(std::string_view type, const Owner* owner, const Key& key,
                                std::function<void(Event&)> call, ListenerOptions options)
{
    auto found = mListeners.find(type);
    auto list = std::make_shared<Listeners>();
    if (found != mListeners.end())
        for (const auto& listener : *found->second) {
            if (listener->removed || listener->ownerLife.expired()) continue;
            if (key.owner && listener->key == key && listener->options.capture == options.capture) return listener->id;
            list->push_back(listener);
        }
    auto added = std::make_shared<Listener>(
        Listener{nextListenerId(), key, owner->life(), std::move(call), options, false});
    auto place = std::find_if(list->begin(), list->end(),
                              [&](const auto& other) { return other->options.priority < options.priority; });
    list->insert(place, added);
    if (found == mListeners.end())
        mListeners.emplace(type, std::move(list));
    else
        found->second = std::move(list);
    return added->id;
}

void EventDispatcher::remove(std::string_view type, const Key& key, bool capture)
{
    auto found = mListeners.find(type);
    if (found == mListeners.end()) return;
    for (const auto& listener : *found->second)
        if (!listener->removed && listener->key == key && listener->options.capture == capture) {
            unlisten(listener->id);
            return;
        }
}

void EventDispatcher::unlisten(ListenerId id)
{
    for (auto entry = mListeners.begin(); entry != mListeners.end(); ++entry) {
        const Listeners& listeners = *entry->second;
        auto found = std::find_if(listeners.begin(), listeners.end(), [id](const auto& one) { return one->id == id; });
        if (found == listeners.end()) continue;
        (*found)->removed = true;
        auto rest = std::make_shared<Listeners>();
        std::copy_if(listeners.begin(), listeners.end(), std::back_inserter(*rest),
                     [id](const auto& one) { return one->id != id; });
        if (rest->empty())
            mListeners.erase(entry);
        else
            entry->second = std::move(rest);
        return;
    }
}

bool EventDispatcher::hasEventListener(std::string_view type) const
{
    auto found = mListeners.find(type);
    return found != mListeners.end() &&
           std::any_of(found->second->begin(), found->second->end(),
                       [](const auto& one) { return !one->removed && !one->ownerLife.expired(); });
}

bool EventDispatcher::dispatchEvent(Event& event)
{
    event.mTarget = this;
    runListeners(event, EventPhase::atTarget);
    return !event.isDefaultPrevented();
}

void EventDispatcher::runListeners(Event& event, EventPhase phase)
{
    auto found = mListeners.find(event.mType);
    if (found == mListeners.end()) return;
    const std::shared_ptr<const Listeners> snapshot = found->second;
    event.mCurrentTarget = this;
    event.mPhase = phase;
    for (const auto& listener : *snapshot) {
        if (event.mStoppedAtOnce) return;
        if (listener->removed || listener->ownerLife.expired()) continue;
        if (listener->options.capture != (phase == EventPhase::capturing)) continue;
        guarded([&] { listener->call(event); });
    }
}

} // namespace rt
