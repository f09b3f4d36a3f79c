/*
 * Plays short effects and one looping music track, both governed by the player's switches and by a
 * set of reasons for silence. The shared State is made at first use and dropped by reset, also at
 * the session's end. Effects are created by name when first played and kept with their last
 * channel, which stopSound and fade then work on. Music comes through setMusicURL, whose download
 * swaps the track and restarts it if the player wants music; suspendAudio and resumeAudio pause
 * and restart it without touching his choice.
 */
#include "game/Controllers/SoundController.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/BackendInterfaces/IQuestsManager.h"
#include "game/BackendInterfaces/IStorageManager.h"
#include "game/Controllers/DolbySoundProxy.h"
#include "game/Providers/SoundProvider.h"
#include "game/QWBackend.h"
#include "game/utils/Download/DownloadManager.h"
#include "game/utils/GlobalEvents.h"
#include "game/utils/SessionEnd.h"
#include "runtime/Runtime.h"
#include "runtime/data/Text.h"
#include "runtime/sound/Sound.h"

#include <limits>
#include <map>
#include <stdexcept>

namespace game {
namespace {

constexpr double EFFECT_VOLUME = 0.5;
constexpr double MUSIC_VOLUME = 0.15;
constexpr int FOREVER = std::numeric_limits<int>::max();
constexpr const char* COOKIE_SECTION = "AppStorage";

struct Effect {
    std::shared_ptr<rt::Sound> sound;
    std::shared_ptr<rt::SoundChannel> channel;
    std::unique_ptr<rt::Timer> fading;
};

struct State : rt::Owner {
    std::string musicUrl; // asked for last; maybe it is still to come
    std::map<std::string, Effect> effects;
    bool effectsOn = true;
    bool musicOn = true;
    SoundProvider music;
    std::map<std::string, bool> switches;        // the player's choices, once read
    std::set<SoundController::Silence> silences; // everything is off, whatever the switches say
};

// Held by pointer, so that reset can destroy everything at once and the next call of state()
// begins with default values.
std::unique_ptr<State>& stored()
{
    static std::unique_ptr<State> state;
    return state;
}

State& state()
{
    if (!stored()) {
        stored() = std::make_unique<State>();
        atSessionEnd(&SoundController::reset);
    }
    return *stored();
}

void playMusic(bool on)
{
    SoundProvider& music = state().music;
    music.setSoundsOn(on);
    if (!on) return music.pauseSound(SoundController::BACKGROUND_SOUND_ID);
    rt::log("play mus vol:" + rt::numberToText(MUSIC_VOLUME));
    music.playSound(SoundController::BACKGROUND_SOUND_ID, MUSIC_VOLUME, 0, FOREVER);
}

// Windows that close together sound like one.
bool hasJustBegun(const Effect& effect)
{
    constexpr double FRAME_MS = 25;
    return effect.channel && effect.channel->playing() && effect.channel->volume() > 0 &&
           effect.channel->position() < FRAME_MS;
}

std::string spell(bool on) { return on ? "true" : "false"; }

// Null for a name that was never played. The pointer stays good while other effects are added,
// since std::map doesn't move its entries; fade relies on this.
Effect* playing(const std::string& name)
{
    const auto found = state().effects.find(name);
    return found == state().effects.end() || !found->second.channel ? nullptr : &found->second;
}

} // namespace

void SoundController::reset() { stored().reset(); }

void SoundController::playSoundEffect(const std::string& name, unsigned volume, bool loop, double x, double y, double z)
{
    rt::log("play sound " + name + " at location:" + rt::numberToText(x) + "," + rt::numberToText(y) + "," +
            rt::numberToText(z));
    if (!state().effectsOn || !state().silences.empty() || !rt::runtime().sound) return;
    // The point 0, 0, 0 stands for "no place" and is played as a plain effect here too.
    if (ConfigurationManager::platformStoreType() == "amazon" && (x != 0 || y != 0 || z != 0))
        return DolbySoundProxy::playSound3D(name, loop, x, y, z);
    if (name.find("dolby_") != std::string::npos) return; // exists only as a 3D sound

    Effect& effect = state().effects[name];
    if (volume != 0 && hasJustBegun(effect)) return;
    // A sound that couldn't be had leaves null behind, so the next call asks for it again.
    if (!effect.sound) effect.sound = rt::runtime().sound->effect(name);
    if (effect.sound) effect.channel = effect.sound->play(0, loop ? FOREVER : 0, volume == 0 ? 0 : EFFECT_VOLUME);
}

void SoundController::cacheSFX(const std::vector<std::string>& names)
{
    // The silent play passes the same checks as a real one: nothing is made ready while effects
    // are off or a silence holds.
    for (const std::string& name : names) playSoundEffect(name, 0);
}

void SoundController::setSoundEffectsOn(bool on)
{
    // Playing looks at effectsOn, while getState answers from switches, so the two must change
    // together. Nothing is written to storage here; that takes saveState.
    state().effectsOn = on;
    state().switches[SOUND_EFFECTS_TYPE] = on;
}

void SoundController::setMusicOn(bool on)
{
    State& s = state();
    s.musicOn = on;
    s.switches[BACKGROUND_SOUND_TYPE] = on;
    // During a silence only the choice is noted; resumeAudio acts on it later.
    if (s.silences.empty()) playMusic(on);
}

void SoundController::setMusicURL(const std::string& url)
{
    // Set before the download starts, because the callback compares against it. If A is asked for
    // and then B, A's file finds B here and is dropped. An empty address drops a pending file in
    // the same way.
    state().musicUrl = url;
    if (url.empty()) {
        state().music.pauseSound(BACKGROUND_SOUND_ID);
        return state().music.removeAllSounds();
    }
    QWBackend::download()->loadFile(url, &state(), [url](const Content& content) {
        if (url != state().musicUrl) return; // it came too late
        if (!content) return GlobalEvents::dispatch(MUSIC_FAILED);
        const auto track = rt::runtime().sound->music(content.bytes());
        if (!track) throw std::runtime_error("it is no music");
        // Must be read before setMusicOn(false), which overwrites the very switch that getState
        // reports; read afterwards, it would be false each time and the new track would stay
        // silent.
        const bool on = getState(BACKGROUND_SOUND_TYPE) == "true";
        setMusicOn(false);
        state().music.stopAllSounds();
        state().music.removeAllSounds();
        state().music.addSound(track, BACKGROUND_SOUND_ID);
        if (on) setMusicOn(true);
        QWBackend::quests()->notifyMusicPlaying(url);
    });
}

const std::string& SoundController::musicUrl() { return state().musicUrl; }

std::string SoundController::getState(const std::string& type)
{
    auto& switches = state().switches;
    if (!switches.contains(type)) {
        const std::string user = QWBackend::authentication()->getUsername();
        // Anything but a stored "false" counts as on, so a new player without a cookie hears
        // everything. The answer is kept, and storage isn't asked again for this type.
        switches[type] = QWBackend::storage()->getCookieObject(COOKIE_SECTION, user)[type].asText() != "false";
    }
    return spell(switches[type]);
}

void SoundController::saveState(const std::string& type, bool on)
{
    QWBackend::storage()->setCookieValue(type, spell(on), COOKIE_SECTION, QWBackend::authentication()->getUsername());
}

void SoundController::suspendAudio(Silence reason)
{
    // Taken before the insertion, so that only the first reason pauses the music. The same reason
    // given twice is held once, and one resumeAudio lifts it.
    const bool wasAudible = state().silences.empty();
    state().silences.insert(reason);
    if (wasAudible) playMusic(false);
}

void SoundController::resumeAudio(Silence reason)
{
    // With background and advertisement both set, lifting one leaves the other and the music stays
    // paused. A reason that wasn't set erases nothing, so a stray call can't start the music.
    if (state().silences.erase(reason) > 0 && state().silences.empty()) playMusic(state().musicOn);
}

void SoundController::fadeMusicURL(const std::string& name, double target, double length)
{
    state().music.fadeSound(name, target, length);
}

void SoundController::stopSound(const std::string& name)
{
    if (Effect* effect = playing(name)) effect->channel->stop();
}

void SoundController::fade(const std::string& name, double duration)
{
    Effect* effect = playing(name);
    if (!effect) return;
    effect->fading = std::make_unique<rt::Timer>(*rt::runtime().loop, duration / 1000);
    effect->fading->onTick(&state(), [effect] {
        // Each tick keeps 99 percent of the volume: from 0.5 it takes 161 ticks to get down to
        // 0.1, where the sound is cut off. The duration thus sets the pace of the ticks, not the
        // length of the whole fade.
        effect->channel->setVolume(effect->channel->volume() * 0.99);
        if (effect->channel->volume() > 0.1) return;
        effect->channel->stop();
        effect->fading->stop();
    });
    effect->fading->start();
}

} // namespace game
