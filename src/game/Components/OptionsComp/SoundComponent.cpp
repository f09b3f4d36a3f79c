/*
 * Keeps the sound and music switches in step with SoundController and picks the music of the
 * district that the player enters. A click normally flips its switch, applies the new state and
 * saves it. When a room's background has loaded, the district decides the music file, and
 * mLastDistrict remembers the choice so that the same one isn't set twice. The choice is made even
 * while the music is off.
 */
#include "game/Components/OptionsComp/SoundComponent.h"

#include "content/Rooms.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/BackendInterfaces/IRoomData.h"
#include "game/Controllers/SoundController.h"
#include "game/Helpers/RoomHelper.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/utils/Download/DownloadManager.h"
#include "game/utils/GlobalEvents.h"

namespace game {
namespace {

std::string districtBefore()
{
    const std::string room = RoomHelper::roomBeforeLastRoom();
    // With no earlier room, or with HOME as the earlier room, the district of FIRST_ROOM is used.
    return content::districtOf(room.empty() || room == content::HOME ? content::FIRST_ROOM : room);
}

void playMusicOf(const std::string& district)
{
    // Two districts have music of their own; any other name falls through to the town music.
    const char* file = district == content::TUTORIAL_ROOM ? SoundController::INTROMUSIC_URL
                       : district == "Slnt"               ? SoundController::LIGHTSMUSIC_URL
                                                          : SoundController::TOWNMUSIC_URL;
    SoundController::setMusicURL(QWBackend::download()->getCDNUrl(file));
}

// Any stored text other than "true" counts as off.
bool isOn(const char* type) { return SoundController::getState(type) == "true"; }

} // namespace

void SoundComponent::Switch::set(bool on)
{
    isOn = on;
    onButton->setVisible(!on);
    offButton->setVisible(on);
}

SoundComponent::SoundComponent(Clip soundOnButton, Clip soundOffButton, Clip musicOnButton, Clip musicOffButton)
    : mSound{std::make_unique<KVNButton>(soundOnButton), std::make_unique<KVNButton>(soundOffButton), true},
      mMusic{std::make_unique<KVNButton>(musicOnButton), std::make_unique<KVNButton>(musicOffButton), true}
{
    // Both buttons share one handler, since it flips the current state and needn't know which of
    // them was clicked.
    for (auto* button : {mSound.onButton.get(), mSound.offButton.get()})
        button->setClickHandler([this](rt::MouseEvent&) { onSoundClick(); });
    for (auto* button : {mMusic.onButton.get(), mMusic.offButton.get()})
        button->setClickHandler([this](rt::MouseEvent&) { onMusicClick(); });
    // Replaces the true that the initialisers put in, and shows the right button of each pair.
    mSound.set(isOn(SoundController::SOUND_EFFECTS_TYPE));
    mMusic.set(isOn(SoundController::BACKGROUND_SOUND_TYPE));
    SoundController::setSoundEffectsOn(mSound.isOn);
    GlobalEvents::addEventListener(RoomEvent::ROOM_BACKGROUND_LOADED, this, &SoundComponent::onRoomBackgroundLoaded);
}

SoundComponent::~SoundComponent() = default;

void SoundComponent::onSoundClick()
{
    mSound.set(!mSound.isOn);
    SoundController::setSoundEffectsOn(mSound.isOn);
    SoundController::saveState(SoundController::SOUND_EFFECTS_TYPE, mSound.isOn);
}

void SoundComponent::onMusicClick()
{
    // The building that plays this song also stops it.
    if (SoundController::musicUrl().find(SoundController::SONG_URL) != std::string::npos) return;
    mMusic.set(!mMusic.isOn);
    // If no room has chosen any music yet, a file is picked here, before setMusicOn() below. Later
    // clicks keep the district that is already recorded.
    if (mMusic.isOn && mLastDistrict.empty()) {
        mLastDistrict = districtBefore();
        playMusicOf(mLastDistrict);
    }
    SoundController::setMusicOn(mMusic.isOn);
    SoundController::saveState(SoundController::BACKGROUND_SOUND_TYPE, mMusic.isOn);
}

// The player's own room keeps the music of the district that they come from.
void SoundComponent::onRoomBackgroundLoaded(RoomEvent& event)
{
    std::string district = content::districtOf(event.roomData()->roomName());
    if (district == content::SAFEHOUSE) {
        // Three cases for the safehouse: with nothing chosen yet, the room before decides; after
        // the tutorial, the district of FIRST_ROOM does; after any other district its music simply
        // goes on.
        if (mLastDistrict.empty())
            district = districtBefore();
        else if (mLastDistrict == content::TUTORIAL_ROOM)
            district = content::districtOf(content::FIRST_ROOM);
        else
            return;
    }
    // Moving between two rooms of one district ends here, so the music address isn't set again.
    if (district == mLastDistrict) return;
    mLastDistrict = district;
    playMusicOf(district);
}

} // namespace game
