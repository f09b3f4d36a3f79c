/*
 * Keeps the game silent: calls to play, cache, fade, stop or switch sounds do nothing, and the
 * queries give fixed answers.
 */
#include "game/SoundController.h"

namespace game {

void SoundController::playSoundEffect(const std::string&, unsigned, bool, double, double, double) {}
void SoundController::cacheSFX(const std::vector<std::string>&) {}
void SoundController::setSoundEffectsOn(bool) {}
void SoundController::setMusicOn(bool) {}
void SoundController::setMusicURL(const std::string&) {}
const std::string& SoundController::musicUrl()
{
    // Static because the caller gets a reference, which has to outlive the call.
    static const std::string none;
    return none;
}
// The answer is the same for each key, whatever saveState was given.
std::string SoundController::getState(const std::string&) { return "true"; }
void SoundController::saveState(const std::string&, bool) {}
void SoundController::suspendAudio() {}
void SoundController::resumeAudio() {}
void SoundController::fadeMusicURL(const std::string&, double, double) {}
void SoundController::stopSound(const std::string&) {}
void SoundController::fade(const std::string&, double) {}

} // namespace game
