#pragma once

#include "runtime/events/EventDispatcher.h"

#include <exception>

namespace rt {

// An error that no code caught. `error` holds what was thrown; rethrow it to look
// at its type. stopImmediatePropagation keeps it from later handlers.
class UncaughtErrorEvent : public Event {
public:
    static constexpr const char* UNCAUGHT_ERROR = "uncaughtError";
    UncaughtErrorEvent(std::exception_ptr thrown, std::string what)
        : Event(UNCAUGHT_ERROR), error(std::move(thrown)), text(std::move(what))
    {
    }
    std::exception_ptr error;
    std::string text;
};

// Listeners here receive every UncaughtErrorEvent, in order of adding.
EventDispatcher& uncaughtErrors();

void reportUncaught(std::exception_ptr error);

// Runs a callback so that an exception ends only this callback.
template <class F>
void guarded(F&& callback)
{
    try {
        callback();
    } catch (...) {
        reportUncaught(std::current_exception());
    }
}

} // namespace rt
