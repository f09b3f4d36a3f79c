/*
 * Loads a room's art as a chain in which one answer starts the next step: the clip, the wait for
 * the 3D stage, the background as texture or bitmap, and last the foreground. The clip comes first
 * because it says where the pictures belong. The room is reported ready once the background is
 * handed to the renderer, without waiting for the foreground. A missing clip or background ends
 * the chain through fail().
 */
#include "game/Components/RoomManagementComp/Entering/RoomArt.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Renderer/ATFData.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/Renderer/Stage3DAllocator.h"
#include "game/utils/Download/DownloadManager.h"
#include "game/utils/EnableFeatures.h"
#include "game/utils/URLTranslator.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/Painter.h"

#include <stdexcept>

namespace game {
namespace {

// As drawn, when the clip doesn't say.
constexpr rt::Point PRIVATE_ROOM_SIZE{2048, 1750};
constexpr rt::Point ROOM_SIZE{1500, 1100};

rt::Point scaled(rt::Point point, double factor) { return {point.x * factor, point.y * factor}; }

} // namespace

RoomArt::RoomArt(const RoomData& room, std::function<void()> onReady, std::function<void(const std::string&)> onFailed)
    : mVisualType(room.visualType()),
      mOnReady(std::move(onReady)),
      mOnFailed(std::move(onFailed)),
      mBackgroundSize(room.isPrivate() ? PRIVATE_ROOM_SIZE : ROOM_SIZE)
{
    // Copied for the callbacks, which may run when the caller's room reference is no longer valid.
    const std::string roomName = room.roomName();
    DownloadManager::instance()->loadCdnFile(URLTranslator::getRoomBackgroundURL(mVisualType), this,
                                             [this, roomName](const Content& content) {
                                                 mClip = content.clip();
                                                 if (!mClip) return fail("faile to load map swf");
                                                 // The background is placed at this part. placeOf()
                                                 // answers 0, 0 for a missing one, which would pass
                                                 // for a real place.
                                                 if (!part("tileMapStartingPoint"))
                                                     throw std::runtime_error("it shows no room");
                                                 HardwareRoomDisplay::onStage3DReady(this, [this, roomName] {
                                                     Stage3DAllocator::setCurrentRoom(roomName);
                                                     onClip();
                                                 });
                                             });
}

// Works once the clip has arrived, since names are looked up below its main symbol.
std::shared_ptr<rt::DisplayObject> RoomArt::part(const std::string& name) const
{
    return mClip->find("mainSymbol." + name);
}

rt::Point RoomArt::placeOf(const std::string& name) const
{
    const auto found = part(name);
    // The clip is laid out in unscaled units: with a device factor of 2, a part at 100, 50 is at
    // 200, 100 in pixels.
    return found ? scaled({found->x(), found->y()}, ConfigurationManager::deviceScaleFactor()) : rt::Point{};
}

// This object may be gone when the call returns, so callers leave at once and touch no member
// afterwards.
void RoomArt::fail(const std::string& text) const
{
    const auto onFailed = mOnFailed; // it may end this object
    onFailed(text);
}

void RoomArt::onClip()
{
    DownloadManager& download = *DownloadManager::instance();
    // The part's position, not its extent, holds the width and height of the background.
    if (const auto size = part("bgImageSize")) mBackgroundSize = {size->x(), size->y()};
    // Comes after the choice above, so that the default size and the clip's own are both turned
    // into pixels: 1500 by 1100 becomes 3000 by 2200 at a factor of 2.
    mBackgroundSize = scaled(mBackgroundSize, ConfigurationManager::deviceScaleFactor());
    if (EnableFeatures::LoadATFBackground)
        download.loadCdnFile(URLTranslator::getRoomBackgroundURL_atf(mVisualType), this,
                             [this](const Content& texture) { onBackgroundTexture(texture); });
    else
        download.loadCdnFile(URLTranslator::getRoomBackgroundURL_image(mVisualType), this,
                             [this](const Content& image) { onBackgroundImage(image); });
}

void RoomArt::onBackgroundTexture(const Content& content)
{
    const auto bytes = content.bytes();
    if (!bytes) return fail("Unable to load background ATF");
    const double scaleUp = ConfigurationManager::scaleUpBackground();
    // The renderer gets the size before enlarging, along with the factor: 3000 pixels at a factor
    // of 1.5 are passed as 2000. mBackgroundSize itself keeps the enlarged size.
    ATFData texture(bytes);
    HardwareRoomDisplay::instance()->setBackgroundFromATFData(texture, static_cast<int>(mBackgroundSize.x / scaleUp),
                                                              static_cast<int>(mBackgroundSize.y / scaleUp),
                                                              placeOf("tileMapStartingPoint"), scaleUp);
    onBackgroundReady();
}

void RoomArt::onBackgroundImage(const Content& content)
{
    const auto image = content.image();
    if (!image) return fail("Unable to load background image");
    const double scaleUp = ConfigurationManager::scaleUpBackground();
    // Here the picture's own size replaces the one from the clip: 1000 by 800 at a factor of 2
    // counts as 2000 by 1600.
    mBackgroundSize = {image->width * scaleUp, image->height * scaleUp};
    HardwareRoomDisplay::instance()->setBackgroundFromBitmap(*image, placeOf("tileMapStartingPoint"), scaleUp);
    onBackgroundReady();
}

void RoomArt::onBackgroundReady()
{
    // Done for every room, because one without a foreground part sets no new picture that could
    // take the old one's place.
    HardwareRoomDisplay::instance()->disposeForeground();
    if (part("foreground"))
        DownloadManager::instance()->loadCdnFile(URLTranslator::getRoomForegroundURL_atf(mVisualType), this,
                                                 [this, place = placeOf("foreground")](const Content& content) {
                                                     // A foreground that can't be had is passed over
                                                     // without a word; the room is shown without it.
                                                     if (const auto bytes = content.bytes()) {
                                                         const ATFData texture(bytes);
                                                         HardwareRoomDisplay::instance()->setForeground(
                                                             &texture, place,
                                                             ConfigurationManager::scaleUpBackground());
                                                     }
                                                 });
    // Has to stay the last step, after the foreground has been requested, as no member may be used
    // once the handler has run.
    const auto onReady = mOnReady; // it may end this object
    onReady();
}

void RoomArt::loadFloorTiles()
{
    constexpr int WEAK_DEVICES_TILE = 2;
    for (int i = 0; i < static_cast<int>(mFloorTiles.size()); ++i) {
        // Only the first tile has a substitute. It still goes into slot 0, so the check below
        // works the same on such a device.
        const int picture = i == 0 && ConfigurationManager::isIPodTouch4() ? WEAK_DEVICES_TILE : i;
        DownloadManager::instance()->loadCdnFile(
            URLTranslator::getPrivateRoomTileURL(picture), this, [this, i](const Content& content) {
                mFloorTiles[static_cast<std::size_t>(i)] = content.image();
                // The two answers may come in either order, and the later one hands both over. If
                // one picture fails, its slot stays null and no tiles are set.
                if (!mFloorTiles[0] || !mFloorTiles[1]) return;
                HardwareRoomDisplay::instance()->setPrivateRoomTile(mFloorTiles[0].get(), mFloorTiles[1].get());
                mFloorTiles = {};
            });
    }
}

} // namespace game
