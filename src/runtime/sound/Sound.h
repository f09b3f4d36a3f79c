#pragma once

#include "runtime/data/Bytes.h"

#include <memory>
#include <string>

namespace rt {

// One playing of a sound.
class SoundChannel {
public:
    virtual ~SoundChannel() = default;
    virtual double position() const = 0; // ms into the sound; stays where it was stopped
    virtual double volume() const = 0;
    virtual void setVolume(double volume) = 0; // 0..1
    virtual void stop() = 0;
    virtual bool playing() const = 0;
};

class Sound {
public:
    virtual ~Sound() = default;
    // Null when there is no free channel. loops counts repetitions after the first.
    virtual std::shared_ptr<SoundChannel> play(double startMs = 0, int loops = 0, double volume = 1) = 0;
    virtual double length() const = 0; // ms
};

class SoundDevice {
public:
    virtual ~SoundDevice() = default;
    // A sound packaged with the application, by name; null when there is none.
    virtual std::shared_ptr<Sound> effect(const std::string& name) = 0;
    // Compressed music from memory; null when it can't be decoded. One music plays at a time:
    // the next one ends it.
    virtual std::shared_ptr<Sound> music(SharedBytes bytes) = 0;
    virtual void stopAll() = 0;
    virtual double masterVolume() const = 0;
    virtual void setMasterVolume(double volume) = 0;
};

} // namespace rt
