#pragma once

namespace game {

struct CoreSDKEvents {
    // The backend is ready for the login.
    static constexpr const char* CORE_READY = "CORE_READY";
};

} // namespace game
