#pragma once

#include "runtime/data/Bytes.h"
#include "runtime/events/Owner.h"

#include <memory>
#include <string>
#include <vector>

namespace rt {
class Sound;
class SoundChannel;
} // namespace rt

namespace game {

// A table of named sounds that can be paused and go on where they stopped.
class SoundProvider : public rt::Owner {
public:
    struct Record {
        std::string name;
        std::shared_ptr<rt::Sound> sound;
        std::shared_ptr<rt::SoundChannel> channel; // of the last play
        double position = 0;                       // ms, where a paused sound goes on
        bool paused = true;
        double volume = 1;
        double startTime = 0; // ms
        int loops = 0;
        bool pausedByAll = false;
    };

    // A sound packaged with the application. False when the name is taken or there is no such sound.
    bool addLibrarySound(const std::string& resource, const std::string& name);
    // These replace a sound of that name.
    void addExternalSound(const std::string& url, const std::string& name);
    bool addExternalSoundBinary(rt::SharedBytes bytes, const std::string& name);
    void addSound(std::shared_ptr<rt::Sound> sound, const std::string& name);
    // What plays goes on sounding.
    void removeSound(const std::string& name);
    void removeAllSounds() { mSounds.clear(); }

    // A sound that already plays starts a second time over the first.
    void playSound(const std::string& name, double volume = 1, double startTime = 0, int loops = 0);
    void pauseSound(const std::string& name);
    void stopSound(const std::string& name);
    void playAllSounds(bool onlyPausedByAll = false);
    void pauseAllSounds(bool onlyPlaying = true);
    // Ends every other sound of the application too.
    void stopAllSounds(bool onlyPlaying = true);
    void fadeSound(const std::string& name, double target = 0, double length = 1);

    bool soundsOn() const { return mSoundsOn; }
    void setSoundsOn(bool on);

    void setSoundVolume(const std::string& name, double volume);
    double getSoundVolume(const std::string& name) const;
    double getSoundPosition(const std::string& name) const;
    double getSoundDuration(const std::string& name) const;
    std::shared_ptr<rt::Sound> getSoundObject(const std::string& name) const;
    bool isSoundPaused(const std::string& name) const;
    bool isSoundPausedByAll(const std::string& name) const;
    const std::vector<Record>& sounds() const { return mSounds; }

private:
    Record* find(const std::string& name);
    const Record* find(const std::string& name) const { return const_cast<SoundProvider*>(this)->find(name); }
    static void pause(Record& record);

    std::vector<Record> mSounds;
    bool mSoundsOn = true;
};

} // namespace game
