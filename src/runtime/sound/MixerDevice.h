#pragma once

#include "runtime/events/Owner.h"
#include "runtime/files/Files.h"
#include "runtime/sound/Sound.h"

#include <array>
#include <memory>

namespace rt {

class Clock;

// Sound by SDL2_mixer. What plays, and how far it is, follows the clock; a silent device
// differs only in that nothing is heard. Without a sound card the device is silent too.
class MixerDevice : public SoundDevice, public Owner {
public:
    enum class Output { speakers, none };
    // Effects are files (.ogg, .mp3, .wav) in the folder.
    MixerDevice(const Clock& clock, Path effects, Output output = Output::speakers);
    ~MixerDevice() override;

    std::shared_ptr<Sound> effect(const std::string& name) override;
    std::shared_ptr<Sound> music(SharedBytes bytes) override;
    void stopAll() override;
    double masterVolume() const override { return mMasterVolume; }
    void setMasterVolume(double volume) override;

private:
    class Channel;
    class Effect;
    class Music;

    static constexpr std::size_t EFFECT_SLOTS = 32;
    static constexpr std::size_t MUSIC_SLOT = EFFECT_SLOTS;

    const Clock& mClock;
    Path mEffects;
    bool mOpen;    // sounds can be decoded
    bool mAudible; // and heard
    double mMasterVolume = 1;
    std::array<std::shared_ptr<Channel>, EFFECT_SLOTS + 1> mPlaying; // an effect's slot is its mixer channel
    std::size_t mLastSlot = 0;
};

} // namespace rt
