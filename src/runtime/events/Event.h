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
    EventDispatcher* target() const { return mTarget; }
    EventDispatcher* currentTarget() const { return mCurrentTarget; }
    EventPhase phase() const { return mPhase; }

    // The listeners of the current node still run; those of further nodes don't.
    void stopPropagation() { mStopped = true; }
    // No further listener runs.
    void stopImmediatePropagation() { mStopped = mStoppedAtOnce = true; }
    void preventDefault() { mDefaultPrevented = mDefaultPrevented || mCancelable; }
    bool isDefaultPrevented() const { return mDefaultPrevented; }
    bool isStopped() const { return mStopped; }
    bool isStoppedAtOnce() const { return mStoppedAtOnce; }

private:
    friend class EventDispatcher;
    friend class DisplayObject;

    std::string mType;
    EventDispatcher* mTarget = nullptr;
    EventDispatcher* mCurrentTarget = nullptr;
    EventPhase mPhase = EventPhase::atTarget;
    bool mBubbles;
    bool mCancelable;
    bool mStopped = false;
    bool mStoppedAtOnce = false;
    bool mDefaultPrevented = false;
};

} // namespace rt
