#pragma once

namespace game {

// Global events of the login screens.
struct LoginEvents {
    static constexpr const char* LOGIN_SUCCESS = "LOGIN_SUCCESS";
    static constexpr const char* LOGIN_RETURNING_USER = "LOGIN_RETURNING_USER";
    static constexpr const char* LOGIN_NEW_USER = "LOGIN_NEW_USER";
};

} // namespace game
