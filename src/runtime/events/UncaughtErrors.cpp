/*
 * Passes an exception to the listeners of one dispatcher for the whole process, or logs it when
 * there are none.
 */
#include "runtime/events/UncaughtErrors.h"

#include "runtime/loop/Log.h"

namespace rt {

EventDispatcher& uncaughtErrors()
{
    static EventDispatcher dispatcher;
    return dispatcher;
}

void reportUncaught(std::exception_ptr error)
{
    std::string text = "unknown error";
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& known) {
        text = known.what();
    } catch (...) {
    }
    // Set while handlers run: guarded brings a handler's own exception back here, and dispatching
    // that too could go round without end.
    static bool reporting = false;
    if (reporting || !uncaughtErrors().hasEventListener(UncaughtErrorEvent::UNCAUGHT_ERROR)) {
        log("uncaught error: " + text); // a handler's own error ends here
        return;
    }
    reporting = true;
    uncaughtErrors().dispatchEvent(UncaughtErrorEvent(std::move(error), text));
    reporting = false;
}

} // namespace rt
