/*
 * Carries a request about a window from whoever makes it to whoever listens for that type. One
 * class serves all these windows: the type picks the window, the flag asks for a delayed showing,
 * and a JSON value holds whatever that window needs to know. What the value must look like is
 * agreed between sender and window, as nothing here checks it.
 */
#pragma once

#include "runtime/data/Json.h"
#include "runtime/events/Event.h"

namespace game {

// Asks a window to open; the type names the window.
class WindowOpenEvent : public rt::Event {
public:
    static constexpr const char* ON_STORE_WINDOW_OPEN = "ON_STORE_WINDOW_OPEN";
    static constexpr const char* ON_GIFT_WINDOW_OPEN = "ON_GIFT_WINDOW_OPEN";
    static constexpr const char* ON_COLLECTION_WINDOW_OPEN = "ON_COLLECTION_WINDOW_OPEN";
    static constexpr const char* ON_PROFILE_WINDOW_OPEN = "ON_PROFILE_WINDOW_OPEN";
    static constexpr const char* ON_INVENTORY_WINDOW_OPEN = "ON_INVENTORY_WINDOW_OPEN";
    static constexpr const char* ON_STORAGE_WINDOW_OPEN = "ON_STORAGE_WINDOW_OPEN";
    static constexpr const char* ON_AVATAR_WINDOW_OPEN = "ON_AVATAR_WINDOW_OPEN";
    static constexpr const char* ON_SOLANTHE_COUTURE_WINDOW_OPEN = "ON_SOLANTHE_COUTURE_WINDOW_OPEN";
    // This type and the next one ask for a window to close, though they travel in the same class
    // as the requests to open.
    static constexpr const char* ON_AVATAR_WINDOW_CLOSE = "ON_AVATAR_WINDOW_CLOSE";
    static constexpr const char* ON_SOLANTHE_COUTURE_WINDOW_CLOSE = "ON_SOLANTHE_COUTURE_WINDOW_CLOSE";
    static constexpr const char* ON_NAVIGATION_WINDOW_OPEN = "ON_NAVIGATION_WINDOW_OPEN";
    static constexpr const char* ON_LOOT_WINDOW_OPEN = "ON_LOOT_WINDOW_OPEN";
    static constexpr const char* ON_RIVALS_WINDOW_OPEN = "ON_RIVALS_WINDOW_OPEN";
    static constexpr const char* ON_PRIVATE_ROOM_OPEN = "ON_PRIVATE_ROOM_OPEN";
    // The text says MINING where the name says CRAFTING, so compare with the constant and not with
    // a text spelled after its name.
    static constexpr const char* ON_CRAFTING_WINDOW_OPEN = "ON_MINING_WINDOW_OPEN";
    static constexpr const char* ON_REQUESTS_WINDOW_OPEN = "ON_REQUESTS_WINDOW_OPEN";
    static constexpr const char* ON_BOSSES_WINDOW_OPEN = "ON_BOSSES_WINDOW_OPEN";
    static constexpr const char* ON_REDEEM_CODE_WINDOW_OPEN = "ON_REDEEM_CODE_WINDOW_OPEN";
    static constexpr const char* ON_OPTIONS_WINDOW_OPEN = "ON_OPTIONS_WINDOW_OPEN";
    static constexpr const char* ON_NEWS_WINDOW_OPEN = "ON_NEWS_WINDOW_OPEN";
    static constexpr const char* ON_SPEEDUP_WINDOW_OPEN = "ON_SPEEDUP_WINDOW_OPEN";
    static constexpr const char* ON_CLOSE_CONFIRM_WINDOW_OPEN = "ON_CLOSE_CONFIRM_WINDOW_OPEN";
    static constexpr const char* ON_EMAIL_UPDATE_WINDOW_OPEN = "ON_EMAIL_UPDATE_WINDOW_OPEN";

    // `preloadContent`: the window stays hidden until what it shows has loaded.
    explicit WindowOpenEvent(std::string type, bool preloadContent = false, rt::Json extraParams = nullptr)
        : Event(std::move(type)), args(std::move(extraParams)), mPreloadContent(preloadContent)
    {
    }
    bool preloadContent() const { return mPreloadContent; }

    // Null unless the sender passes something, so a window has to cope with having no arguments.
    rt::Json args; // what each window reads: a text or a record

private:
    bool mPreloadContent;
};

} // namespace game
