/*
 * Swaps the room's music for a song and puts it back afterwards. play remembers the address and
 * whether music was on, and stop restores both; the picture and the panel follow mIsPlaying.
 * Buildings silence each other through a global event, which a failed download of music also
 * resembles in its effect: whoever is playing stops.
 */
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomMusicObject.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomObjectTooltip.h"
#include "game/Controllers/SoundController.h"
#include "game/Events/PurchaseRequestEvent.h"
#include "game/QWBackend.h"
#include "game/utils/Download/DownloadManager.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"

#include <algorithm>

namespace game {
namespace {

constexpr const char* SONG_BEGINS = "SONG_BEGINS";

} // namespace

void PrivateRoomMusicObject::initTooltip()
{
    PrivateRoomObject::initTooltip();
    mTooltip->onPlayClicked = [this] { play(); };
    mTooltip->onStopClicked = [this] { stop(); };
    mTooltip->onBuyOniTunes = openSongPage;
    for (const char* end : {SoundController::MUSIC_FAILED, SONG_BEGINS})
        GlobalEvents::listen(end, this, [this](rt::Event&) {
            if (mIsPlaying) stop();
        });
}

void PrivateRoomMusicObject::terminate()
{
    // The room's music has to return before the building goes, as only this object remembers it.
    if (mIsPlaying) stop();
    PrivateRoomObject::terminate();
}

void PrivateRoomMusicObject::handleClick()
{
    // Production plays no part in a tap here: the panel depends on nothing but whether the song
    // plays.
    showPanel();
    BaseRoomObject::onClick();
}

int PrivateRoomMusicObject::visualStateIndex(const std::vector<std::string>& labels) const
{
    const auto playing = std::ranges::find(labels, "playing");
    // Art without a "playing" label keeps its ordinary picture.
    if (!mIsPlaying || playing == labels.end()) return PrivateRoomObject::visualStateIndex(labels);
    return static_cast<int>(playing - labels.begin());
}

void PrivateRoomMusicObject::setPlaying(bool isPlaying)
{
    // Set first, because loading the art asks visualStateIndex, which reads it.
    mIsPlaying = isPlaying;
    loadBitmapAsset();
    showPanel();
}

void PrivateRoomMusicObject::showPanel()
{
    mTooltip->setMode(mIsPlaying ? PrivateRoomObjectTooltip::STOP_MUSIC_MODE
                                 : PrivateRoomObjectTooltip::START_MUSIC_MODE);
}

void PrivateRoomMusicObject::play()
{
    // Comes before setPlaying, or this building's own listener would stop it at once. It also
    // comes before the address is read, so that another building has put the room's music back by
    // then.
    GlobalEvents::dispatch(SONG_BEGINS); // only one building plays at a time
    mPreviousMusic = SoundController::musicUrl();
    mWasMusicOn = SoundController::getState(SoundController::BACKGROUND_SOUND_TYPE) == "true";
    setPlaying(true);
    if (!mWasMusicOn) SoundController::setMusicOn(true);
    SoundController::setMusicURL(QWBackend::download()->getCDNUrl(SoundController::SONG_URL));
}

void PrivateRoomMusicObject::stop()
{
    setPlaying(false);
    // Emptied as it is read, so a second stop can't restore the same music again.
    const auto previous = std::exchange(mPreviousMusic, std::nullopt);
    if (!previous) return;
    // Music stays off while the address changes, and comes back on only if it was on before the
    // song.
    SoundController::setMusicOn(false);
    SoundController::setMusicURL(""); // the one before may take a while
    SoundController::setMusicURL(*previous);
    if (mWasMusicOn) SoundController::setMusicOn(true);
}

void PrivateRoomMusicObject::openSongPage()
{
    const std::string product = URLTranslator::getExteralUrsl("SongId");
    // The purchase inside the app needs a product id and a device that supports it; all others get
    // the web page.
    if (!product.empty() && QWBackend::configuration()->IOS6Supported() && !ConfigurationManager::isAndroidDevice())
        GlobalEvents::dispatchEvent(PurchaseRequestEvent(product, 1, true));
    else
        rt::runtime().openUrl(URLTranslator::getExteralUrsl("SongURL"));
}

} // namespace game
