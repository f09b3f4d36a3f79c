/*
 * Plays effects and music through SDL_mixer, but reckons position and end of each playing from the
 * clock, not from the mixer. The device keeps one Channel for each slot: Effect::play looks for a
 * slot whose playing is over, while Music::play takes over the music slot. Before a Channel loses
 * its slot or the device goes, stop() cuts its link to the device, so a handle that a caller still
 * holds can't touch a later sound. The mixer is called for output only while the device is
 * audible; the bookkeeping is the same without it.
 */
#include "runtime/sound/MixerDevice.h"

#include "runtime/loop/Clock.h"
#include "runtime/loop/Log.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <cmath>
#include <limits>

namespace rt {
namespace {

constexpr int FRAMES_A_SECOND = 44'100;
constexpr int BYTES_A_FRAME = 4; // two channels of 16 bits

bool openMixer()
{
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
    // No change of format is allowed, so the samples are in the asked one; length() and the
    // skipping in Effect::play count on these 4 bytes a frame.
    if (Mix_OpenAudioDevice(FRAMES_A_SECOND, AUDIO_S16SYS, 2, 1024, nullptr, 0) == 0) return true;
    // The subsystem is counted: a failed opening gives its count back, so the destructor has just
    // one to return.
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return false;
}

bool openSilently()
{
    // The driver is chosen while the subsystem starts, so the hint must be set before openMixer()
    // and can go right after it.
    SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
    const bool open = openMixer();
    SDL_ResetHint(SDL_HINT_AUDIODRIVER);
    return open;
}

// To the mixer -1 means without end.
int mixerLoops(int loops) { return loops == std::numeric_limits<int>::max() ? -1 : std::max(loops, 0); }

} // namespace

// Lasts until the sound has ended, was stopped, or its slot was given to another.
class MixerDevice::Channel : public SoundChannel {
public:
    struct Timing {
        double start;      // all in ms
        double repeatFrom; // where each repetition begins
        double length;
        int loops;
    };
    Channel(MixerDevice& device, std::size_t slot, std::shared_ptr<const void> sound, Timing timing, double volume)
        : mDevice(&device), mSlot(slot), mSound(std::move(sound)), mTiming(timing), mBegan(device.mClock.now())
    {
        setVolume(volume);
    }

    // Music of 1000 ms, started at 300 with one repetition: the first pass takes 700 ms, so after
    // 900 ms the position is 0 + 200. From 1700 ms on it stays at 1000. With a period of 0 the
    // duration is 0 too, so the end is returned before fmod could divide by it.
    double position() const override
    {
        const double first = mTiming.length - mTiming.start, period = mTiming.length - mTiming.repeatFrom;
        const double time = mDevice ? std::min(mDevice->mClock.now() - mBegan, duration()) : mPlayedFor;
        if (time < first) return mTiming.start + time;
        return time >= duration() ? mTiming.length : mTiming.repeatFrom + std::fmod(time - first, period);
    }
    double volume() const override { return mVolume; }
    void setVolume(double volume) override
    {
        // std::clamp would let NaN through, and that has no level to round to; it counts as
        // silence.
        mVolume = std::isnan(volume) ? 0 : std::clamp(volume, 0.0, 1.0);
        applyVolume();
    }
    void applyVolume() const
    {
        // A stopped channel keeps its volume to itself, as its slot may belong to another sound by
        // now.
        if (!mDevice || !mDevice->mAudible) return;
        const int level = static_cast<int>(std::lround(mVolume * mDevice->mMasterVolume * MIX_MAX_VOLUME));
        if (mSlot == MUSIC_SLOT)
            Mix_VolumeMusic(level);
        else
            Mix_Volume(static_cast<int>(mSlot), level);
    }
    void stop() override
    {
        // A second stop must not halt whatever has the slot since then.
        if (!mDevice) return;
        // Noted while the clock can still be reached; position() uses it from here on.
        mPlayedFor = std::min(mDevice->mClock.now() - mBegan, duration());
        if (mDevice->mAudible && mSlot == MUSIC_SLOT)
            Mix_HaltMusic();
        else if (mDevice->mAudible)
            Mix_HaltChannel(static_cast<int>(mSlot));
        // Let go only after the mixer was halted, since it reads from the sound until then.
        mDevice = nullptr;
        mSound = nullptr;
    }
    bool playing() const override { return mDevice && mDevice->mClock.now() - mBegan < duration(); }

private:
    // From the start to the end once, then the repetitions: 700 + 2 * 1000 = 2700 ms for a start
    // at 300 of 1000 with two loops. The product is a double, so even the largest int of loops
    // doesn't overflow.
    double duration() const
    {
        return mTiming.length - mTiming.start + mTiming.loops * (mTiming.length - mTiming.repeatFrom);
    }

    MixerDevice* mDevice; // null once stopped
    std::size_t mSlot;
    std::shared_ptr<const void> mSound; // what the mixer reads from
    Timing mTiming;
    double mBegan;
    double mPlayedFor = 0;
    double mVolume = 1;
};

class MixerDevice::Effect : public Sound {
public:
    Effect(MixerDevice& device, Mix_Chunk* chunk) : mDevice(device), mLife(device.life()), mChunk(chunk, Mix_FreeChunk)
    {
    }

    // alen counts bytes: 176400 are 44100 frames, or 1000 ms.
    double length() const override { return mChunk->alen / BYTES_A_FRAME * 1000.0 / FRAMES_A_SECOND; }
    std::shared_ptr<SoundChannel> play(double startMs, int loops, double volume) override
    {
        // A sound may be kept longer than the device, so this comes before any use of mDevice.
        if (mLife.expired()) return nullptr;
        auto& playing = mDevice.mPlaying;
        std::size_t slot = mDevice.mLastSlot;
        // The search goes round from the slot after the last one used; after 31 comes 0. If it
        // gets back to the last slot and that is busy too, all 32 are, and nothing is played.
        do {
            slot = (slot + 1) % EFFECT_SLOTS;
            if (!playing[slot] || !playing[slot]->playing()) break;
        } while (slot != mDevice.mLastSlot);
        if (playing[slot] && playing[slot]->playing()) return nullptr;
        // Over by the clock, but the mixer may lag behind; this also cuts the old handle off from
        // the slot.
        if (playing[slot]) playing[slot]->stop();
        mDevice.mLastSlot = slot;

        const double start = std::clamp(startMs, 0.0, length());
        auto sound = mChunk;
        if (start > 0) { // the rest of the samples as a sound of its own, which keeps the whole alive
            // Cut to whole frames before multiplying, so that left and right don't swap: 500 ms
            // are 22050 frames, or 88200 bytes.
            const auto skipped = static_cast<Uint32>(start / 1000 * FRAMES_A_SECOND) * BYTES_A_FRAME;
            // Mix_QuickLoad_RAW doesn't copy the samples but points into the whole chunk.
            sound = {Mix_QuickLoad_RAW(mChunk->abuf + skipped, mChunk->alen - skipped),
                     [whole = mChunk](Mix_Chunk* rest) { Mix_FreeChunk(rest); }};
        }
        // Repetitions begin at the start point, because the mixer repeats the shortened sound. The
        // Channel is made first as it sets the slot's volume, so the sound begins at the right
        // level.
        playing[slot] = std::make_shared<Channel>(mDevice, slot, sound,
                                                  Channel::Timing{start, start, length(), std::max(loops, 0)}, volume);
        if (mDevice.mAudible) Mix_PlayChannel(static_cast<int>(slot), sound.get(), mixerLoops(loops));
        return playing[slot];
    }

private:
    MixerDevice& mDevice;
    std::weak_ptr<const void> mLife;
    std::shared_ptr<Mix_Chunk> mChunk;
};

class MixerDevice::Music : public Sound {
public:
    Music(MixerDevice& device, SharedBytes bytes, Mix_Music* music)
        : mDevice(device),
          mLife(device.life()),
          mMusic(music, [bytes = std::move(bytes)](Mix_Music* one) { Mix_FreeMusic(one); })
    {
    }

    // A duration that the mixer can't tell is -1 and becomes 0.
    double length() const override { return std::max(0.0, Mix_MusicDuration(mMusic.get()) * 1000); }
    std::shared_ptr<SoundChannel> play(double startMs, int loops, double volume) override
    {
        if (mLife.expired()) return nullptr;
        auto& playing = mDevice.mPlaying[MUSIC_SLOT];
        if (playing) playing->stop();
        const double start = std::clamp(startMs, 0.0, length());
        // Other than with an effect, repetitions begin at 0, wherever the first time started.
        playing = std::make_shared<Channel>(mDevice, MUSIC_SLOT, mMusic,
                                            Channel::Timing{start, 0, length(), std::max(loops, 0)}, volume);
        if (mDevice.mAudible) { // here the mixer counts the first time too
            // No repetition gives 1, two give 3. The largest int has become -1 before, so adding 1
            // can't overflow.
            const int times = mixerLoops(loops) < 0 ? -1 : mixerLoops(loops) + 1;
            Mix_FadeInMusicPos(mMusic.get(), times, 0, start / 1000);
        }
        return playing;
    }

private:
    MixerDevice& mDevice;
    std::weak_ptr<const void> mLife;
    std::shared_ptr<Mix_Music> mMusic;
};

MixerDevice::MixerDevice(const Clock& clock, Path effects, Output output) : mClock(clock), mEffects(std::move(effects))
{
    mAudible = output == Output::speakers && openMixer();
    // Logged before openSilently(), whose own calls could replace SDL's error text.
    if (output == Output::speakers && !mAudible) log(std::string("no sound is heard: ") + SDL_GetError());
    // Even a silent device needs an open mixer, for decoding sounds and so knowing their lengths.
    mOpen = mAudible || openSilently();
    if (mOpen) Mix_AllocateChannels(EFFECT_SLOTS);
}

MixerDevice::~MixerDevice()
{
    // The channels point to this device, so they are cut off before it goes, and halted before the
    // mixer closes.
    stopAll();
    if (!mOpen) return;
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

std::shared_ptr<Sound> MixerDevice::effect(const std::string& name)
{
    // The first file that can be decoded wins; one that can't is logged and the next extension
    // tried.
    for (const char* extension : {".ogg", ".mp3", ".wav"}) {
        const auto file = inside(mEffects, name + extension);
        std::error_code error;
        if (!mOpen || !file || !std::filesystem::is_regular_file(*file, error)) continue;
        if (Mix_Chunk* chunk = Mix_LoadWAV(file->c_str())) return std::make_shared<Effect>(*this, chunk);
        log(file->string() + ": " + Mix_GetError());
    }
    return nullptr;
}

std::shared_ptr<Sound> MixerDevice::music(SharedBytes bytes)
{
    if (!mOpen || !bytes || bytes->empty()) return nullptr;
    SDL_RWops* reader = SDL_RWFromConstMem(bytes->data(), static_cast<int>(bytes->size()));
    // The 1 hands the reader over to the mixer, which frees it on failure too.
    Mix_Music* music = Mix_LoadMUS_RW(reader, 1);
    return music ? std::make_shared<Music>(*this, std::move(bytes), music) : nullptr;
}

void MixerDevice::stopAll()
{
    // Stopped channels stay in their slots until the next play replaces them.
    for (auto& channel : mPlaying)
        if (channel) channel->stop();
}

void MixerDevice::setMasterVolume(double volume)
{
    mMasterVolume = std::isnan(volume) ? 0 : std::clamp(volume, 0.0, 1.0);
    for (const auto& channel : mPlaying)
        if (channel) channel->applyVolume();
}

} // namespace rt
