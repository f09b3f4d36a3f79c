#pragma once

namespace game {

// Event types of the authentication manager.
struct AuthenticationEvents {
    // The server accepted the login: managers start loading.
    static constexpr const char* LOGIN_RESULT_EVENT_INTERNAL = "LOGIN_RESULT_EVENT_INTERNAL";
    // All managers are ready, or the login was refused.
    static constexpr const char* LOGIN_RESULT_EVENT = "LOGIN_RESULT_EVENT";
    static constexpr const char* REGISTER_ERROR_EVENT = "REGISTER_ERROR_EVENT";
    static constexpr const char* TIMESTAMP_RECEIVED_EVENT = "TIMESTAMP_RECEIVED_EVENT";
    static constexpr const char* USERNAME_AVAILABLE_EVENT = "USERNAME_AVAILABLE_EVENT";
};

} // namespace game
