/*
 * Keeps one record per name and plays, pauses and resumes sounds through it. The add functions get
 * a sound from the runtime or a download and end in addSound(). playSound() looks the record up
 * and stores the new channel, which later calls use to stop it, set its volume or read its
 * position. Pausing saves that position, and the next playSound() takes it up. Calls that find no
 * record under a name do nothing or return an empty answer.
 */
#include "game/Providers/SoundProvider.h"

#include "game/Backend/Core.h"
#include "game/utils/Download/DownloadManager.h"
#include "runtime/Runtime.h"
#include "runtime/sound/Sound.h"

#include <algorithm>
#include <stdexcept>

namespace game {

SoundProvider::Record* SoundProvider::find(const std::string& name)
{
    const auto found = std::ranges::find(mSounds, name, &Record::name);
    return found == mSounds.end() ? nullptr : &*found;
}

bool SoundProvider::addLibrarySound(const std::string& resource, const std::string& name)
{
    auto sound = rt::runtime().sound->effect(resource);
    // Unlike the other ways to add a sound, this keeps the one already there under the name.
    if (!sound || find(name)) return false;
    addSound(std::move(sound), name);
    return true;
}

void SoundProvider::addExternalSound(const std::string& url, const std::string& name)
{
    Core::download()->loadFile(url, this, [this, name](const Content& content) {
        // Content that tests false adds nothing and raises nothing; bytes that arrive but give no
        // sound throw.
        if (content && !addExternalSoundBinary(content.bytes(), name)) throw std::runtime_error("it is no sound");
    });
}

bool SoundProvider::addExternalSoundBinary(rt::SharedBytes bytes, const std::string& name)
{
    auto sound = rt::runtime().sound->music(std::move(bytes));
    if (!sound) return false;
    addSound(std::move(sound), name);
    return true;
}

void SoundProvider::addSound(std::shared_ptr<rt::Sound> sound, const std::string& name)
{
    // Removing first keeps names unique, which find() relies on when it returns the first match.
    removeSound(name);
    mSounds.push_back({.name = name, .sound = std::move(sound), .channel = nullptr});
}

void SoundProvider::removeSound(const std::string& name)
{
    std::erase_if(mSounds, [&](const Record& record) { return record.name == name; });
}

void SoundProvider::playSound(const std::string& name, double volume, double startTime, int loops)
{
    Record* record = find(name);
    if (!record) return;
    record->volume = volume;
    record->startTime = startTime;
    record->loops = loops;
    // A sound paused at 4,200 ms goes on there, whatever startTime says.
    record->channel = record->sound->play(record->paused ? record->position : startTime, loops, volume);
    record->paused = false;
}

void SoundProvider::pause(Record& record)
{
    // A second pause would overwrite the saved position with that of a stopped channel.
    if (record.paused) return;
    record.paused = true;
    if (!record.channel) return;
    record.position = record.channel->position();
    record.channel->stop();
}

void SoundProvider::pauseSound(const std::string& name)
{
    if (Record* record = find(name)) pause(*record);
}

// A stopped sound keeps its position too, so playing it again goes on from there.
void SoundProvider::stopSound(const std::string& name) { pauseSound(name); }

void SoundProvider::playAllSounds(bool onlyPausedByAll)
{
    for (Record& record : mSounds) {
        if (onlyPausedByAll && !record.pausedByAll) continue;
        record.pausedByAll = false;
        playSound(record.name);
    }
}

void SoundProvider::pauseAllSounds(bool onlyPlaying)
{
    for (Record& record : mSounds) {
        // A record that was never played counts as paused, so with onlyPlaying it is not marked
        // here for playAllSounds(true) to start.
        if (onlyPlaying && record.paused) continue;
        record.pausedByAll = true;
        pause(record);
    }
}

void SoundProvider::stopAllSounds(bool onlyPlaying)
{
    // Pausing comes first, to save the positions while the channels still run.
    pauseAllSounds(onlyPlaying);
    rt::runtime().sound->stopAll();
}

void SoundProvider::fadeSound(const std::string& name, double target, double)
{
    if (Record* record = find(name); record && record->channel) record->channel->setVolume(target);
}

void SoundProvider::setSoundsOn(bool on)
{
    mSoundsOn = on;
    // Muting changes the channels but not the recorded volumes, which bring the old loudness back
    // when sound is turned on.
    for (Record& record : mSounds)
        if (record.channel) record.channel->setVolume(on ? record.volume : 0);
    if (on) rt::runtime().sound->setMasterVolume(1);
}

void SoundProvider::setSoundVolume(const std::string& name, double volume)
{
    Record* record = find(name);
    if (!record) return;
    record->volume = volume;
    if (record->channel) record->channel->setVolume(volume);
}

double SoundProvider::getSoundVolume(const std::string& name) const
{
    const Record* record = find(name);
    return record && record->channel ? record->channel->volume() : 0;
}

double SoundProvider::getSoundPosition(const std::string& name) const
{
    const Record* record = find(name);
    return record && record->channel ? record->channel->position() : 0;
}

double SoundProvider::getSoundDuration(const std::string& name) const
{
    const Record* record = find(name);
    return record ? record->sound->length() : 0;
}

std::shared_ptr<rt::Sound> SoundProvider::getSoundObject(const std::string& name) const
{
    const Record* record = find(name);
    return record ? record->sound : nullptr;
}

bool SoundProvider::isSoundPaused(const std::string& name) const
{
    const Record* record = find(name);
    return record && record->paused;
}

bool SoundProvider::isSoundPausedByAll(const std::string& name) const
{
    const Record* record = find(name);
    return record && record->pausedByAll;
}

} // namespace game
