/*
 * Tells listeners that a window has closed. The event carries nothing but its type, so the type
 * alone says which window it was.
 */
#pragma once

#include "runtime/events/Event.h"

namespace game {

// A window has closed.
class WindowCloseEvent : public rt::Event {
public:
    static constexpr const char* ON_LEVEL_UP_WINDOW_CLOSE = "ON_LEVEL_UP_WINDOW_CLOSE";
    static constexpr const char* ON_USER_REQUEST_RESOURCE_WINDOW_CLOSE = "ON_USER_REQUEST_RESOURCE_WINDOW_CLOSE";
    static constexpr const char* ON_STORE_WINDOW_CLOSE = "ON_STORE_WINDOW_CLOSE";
    static constexpr const char* ON_CLOSE_CONFIRM_WINDOW_CLOSE = "ON_CLOSE_CONFIRM_WINDOW_CLOSE";
    static constexpr const char* ON_END_CHAPTER_WINDOW_CLOSE = "ON_END_CHAPTER_WINDOW_CLOSE";

    // The text is taken unchecked; one that no listener registered for goes unheard.
    explicit WindowCloseEvent(std::string type) : Event(std::move(type)) {}
};

} // namespace game
