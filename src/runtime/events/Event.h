#pragma once

#include <string>

namespace rt {

class EventDispatcher;

enum class EventPhase { capturing, atTarget, bubbling };

// What listeners receive. Subclasses add typed fields.
class Event {
public:
    explicit Event(std::string type, bool bubbles = false, bool cancelable = false)
        : mType(std::move(type)), mBubbles(bubbles), mCancelable(cancelable)
    {
    }
    Event(const Event&) = default;
    Event(Event&&) = default;
    Event& operator=(const Event&) = default;
    virtual ~Event() = default;

    const std::string& type() const { return mType; }
    bool bubbles() const { return mBubbles; }
    EventDispatcher* target() const { return mWay.target; }
    EventDispatcher* currentTarget() const { return mWay.currentTarget; }
    EventPhase phase() const { return mWay.phase; }

    // The listeners of the current node still run; those of further nodes don't.
    void stopPropagation() { mWay.stopped = true; }
    // No further listener runs.
    void stopImmediatePropagation() { mWay.stopped = mWay.stoppedAtOnce = true; }
    void preventDefault() { mDefaultPrevented = mDefaultPrevented || mCancelable; }
    bool isDefaultPrevented() const { return mDefaultPrevented; }
    bool isStopped() const { return mWay.stopped; }

private:
    friend class EventDispatcher;

    // Where one dispatch stands. A listener may dispatch the same event again: that is a way of its own.
    struct Way {
        EventDispatcher* target = nullptr;
        EventDispatcher* currentTarget = nullptr;
        EventPhase phase = EventPhase::atTarget;
        bool stopped = false;
        bool stoppedAtOnce = false;
    };

    std::string mType;
    Way mWay;
    bool mBubbles;
    bool mCancelable;
    bool mDefaultPrevented = false;
};

} // namespace rt
