/*
 * Keeps one list of listeners for an event type, ordered by priority, and runs it synchronously
 * when an event is dispatched. A dispatch shares ownership of the list it walks, so changes made
 * meanwhile go to a copy. The listeners themselves are shared by both lists, so a removal or an
 * owner's end still stops a call that was due. What a listener throws goes to reportUncaught, and
 * the next listener runs.
 */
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
    // The empty key makes add skip its search for duplicates: the same function passed twice is
    // two listeners, each with its own id.
    return add(type, owner, {}, std::move(listener), options);
}

EventDispatcher::Listeners& EventDispatcher::forChange(std::shared_ptr<Listeners>& list)
{
    // Only the pointers are copied. A running dispatch is the second holder, so it keeps the old
    // list and its iterators stay valid.
    if (list.use_count() > 1) list = std::make_shared<Listeners>(*list);
    return *list;
}

ListenerId EventDispatcher::add(std::string_view type, const Owner* owner, const Key& key,
                                std::function<void(Event&)> call, ListenerOptions options)
{
    Listeners gone; // let go at the end: what a listener holds may end with it and come back here
    auto found = mListeners.find(type);
    const bool first = found == mListeners.end();
    if (first) found = mListeners.emplace(type, std::make_shared<Listeners>()).first;
    Listeners& list = forChange(found->second);
    // Listeners of dead owners are swept here, and only from the list of this type, so until then
    // others must expect to meet them.
    std::erase_if(list, [&gone](const auto& one) {
        if (!one->ownerLife.expired()) return false;
        gone.push_back(one);
        return true;
    });
    // A repeated listener keeps its first id and priority; the new options are dropped. With the
    // other capture value it is a separate listener.
    if (key.owner)
        for (const auto& one : list)
            if (one->key == key && one->options.capture == options.capture) return one->id;

    auto added =
        std::make_shared<Listener>(Listener{nextListenerId(), key, owner->life(), std::move(call), options, false});
    // Finds the first listener of lower priority. With 5, 0, 0 in the list, a 3 goes behind the 5
    // and another 0 goes to the end.
    const auto place = std::upper_bound(list.begin(), list.end(), options.priority,
                                        [](int priority, const auto& one) { return priority > one->options.priority; });
    const ListenerId id = added->id;
    list.insert(place, std::move(added));
    if (first) listenedTo(type, true);
    return id;
}

void EventDispatcher::remove(std::string_view type, const Key& key, bool capture)
{
    auto found = mListeners.find(type);
    if (found == mListeners.end()) return;
    for (const auto& listener : *found->second)
        if (!listener->removed && listener->key == key && listener->options.capture == capture) {
            // The loop must not go on after this: unlisten may have changed or freed the list it
            // walks.
            unlisten(listener->id);
            return;
        }
}

void EventDispatcher::unlisten(ListenerId id)
{
    for (auto entry = mListeners.begin(); entry != mListeners.end(); ++entry) {
        const Listeners& now = *entry->second;
        const auto found = std::find_if(now.begin(), now.end(), [id](const auto& one) { return one->id == id; });
        if (found == now.end()) continue;
        // Kept until the end: a listener may hold the last reference to what is around it.
        const std::shared_ptr<Listener> removed = *found;
        // Set on the shared listener, because a dispatch under way may hold a list from which it
        // isn't erased.
        removed->removed = true;
        Listeners& list = forChange(entry->second);
        std::erase(list, removed);
        if (list.empty()) {
            // Copied, since erasing the entry destroys the key that listenedTo still needs.
            const std::string type = entry->first;
            mListeners.erase(entry);
            listenedTo(type, false);
        }
        return;
    }
}

bool EventDispatcher::hasEventListener(std::string_view type) const
{
    auto found = mListeners.find(type);
    // An entry in the map isn't enough: its listeners may all belong to owners that are gone.
    return found != mListeners.end() && std::any_of(found->second->begin(), found->second->end(), [](const auto& one) {
               return !one->removed && !one->ownerLife.expired();
           });
}

bool EventDispatcher::dispatchEvent(Event& event)
{
    const Event::Way outer = event.mWay;
    event.mWay = {.target = this};
    deliver(event);
    event.mWay.currentTarget = nullptr;
    // A current target in the saved way means that a listener sent its own event again, so the
    // outer dispatch gets its state back.
    if (outer.currentTarget) event.mWay = outer;
    return !event.isDefaultPrevented();
}

// Touches nothing of the dispatcher once a listener has run: it may be gone.
void EventDispatcher::runListeners(Event& event, EventPhase phase)
{
    const auto found = mListeners.find(event.mType);
    if (found == mListeners.end()) return;
    const std::shared_ptr<const Listeners> snapshot = found->second;
    event.mWay.currentTarget = this;
    event.mWay.phase = phase;
    for (const auto& listener : *snapshot) {
        if (event.mWay.stoppedAtOnce) return;
        // Checked anew before each call, as an earlier listener may have removed this one or ended
        // its owner.
        if (listener->removed || listener->ownerLife.expired()) continue;
        if (listener->options.capture != (phase == EventPhase::capturing)) continue;
        guarded([&] { listener->call(event); });
    }
}

} // namespace rt
