#pragma once

#include <string>
#include <vector>

namespace game {

// All sound of the game: short effects by name, and one music track that loops.
class SoundController {
public:
    static constexpr const char* SFX_LOOT_PICKUP = "rustleBagSFX";
    static constexpr const char* SFX_COLLECTIBLE = "rustleBagSFX";
    static constexpr const char* SFX_CURRENCY_PICKUP = "currencySFX";
    static constexpr const char* SFX_XP_PICKUP = "xpPickupStrongSFX";
    static constexpr const char* SFX_QUEST_COMPLETE = "lvlUpSFX";
    static constexpr const char* SFX_LEVEL_UP = "levelUpSFX";
    static constexpr const char* SFX_WINDOW_OPEN = "windowSwooshSFX";
    static constexpr const char* SFX_OK_BTN = "closeWindowSFX";
    static constexpr const char* SFX_NO_BTN = "closeWindowSFX";
    static constexpr const char* BGMUSIC_URL = "Sound/";
    static constexpr const char* INTROMUSIC_URL = "Sound/intro.mp3";
    static constexpr const char* BOSSMUSIC_URL = "Sound/boss.mp3";
    static constexpr const char* LIGHTSMUSIC_URL = "Sound/Slnt.mp3"; // in the quarter of lights
    static constexpr const char* TOWNMUSIC_URL = "Sound/Vesk.mp3";   // everywhere else
    static constexpr const char* SONG_URL = "Sound/house_song.mp3";
    static constexpr const char* BACKGROUND_SOUND_TYPE = "backgroundSound";
    static constexpr const char* SOUND_EFFECTS_TYPE = "soundEffects";
    static constexpr const char* BACKGROUND_SOUND_ID = "BACKGROUND_SOUND_ID";
    static constexpr const char* MUSIC_FAILED = "MUSIC_FAILED";

    // Volume 0 plays silently, any other at half volume. The place matters only where the
    // platform offers 3D sound.
    static void playSoundEffect(const std::string& name, unsigned volume = 1, bool loop = false, double x = 0,
                                double y = 0, double z = 0);
    // Makes the sounds ready, so that their first real use doesn't wait.
    static void cacheSFX(const std::vector<std::string>& names);
    static void setSoundEffectsOn(bool on);
    static void setMusicOn(bool on);
    // Fetches the file and makes it the track; an empty address ends the music. GlobalEvents tell of MUSIC_FAILED
    // when it can't be had; the track before plays on.
    static void setMusicURL(const std::string& url);
    static const std::string& musicUrl(); // as set last, before it has come too

    // The player's choice for one of the two types, "true" or "false".
    static std::string getState(const std::string& type);
    static void saveState(const std::string& type, bool on);

    // All sound is off as long as one of the reasons holds, then as before.
    enum class Silence { background, advertisement };
    static void suspendAudio(Silence reason = Silence::background);
    static void resumeAudio(Silence reason = Silence::background);

    static void reset(); // as at the application's start, for tests that start it again

    static void fadeMusicURL(const std::string& name, double target = 0, double length = 1);
    static void stopSound(const std::string& name);
    static void fade(const std::string& name, double duration);
};

} // namespace game
