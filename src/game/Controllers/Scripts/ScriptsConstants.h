#pragma once

namespace game {

// Names by which tutorial scripts ask for things.
struct ScriptsConstants {
    static constexpr const char* LOCAL_PLAYER = "LocalPlayer";
    static constexpr const char* VENUE = "Venue";
    static constexpr const char* HUD_ALL = "HUD_ALL";
    // What a script plays.
    static constexpr const char* SOUND_EFFECT = "SOUND_EFFECT";
    static constexpr const char* SOUND_URL = "SOUND_URL";
};

} // namespace game
