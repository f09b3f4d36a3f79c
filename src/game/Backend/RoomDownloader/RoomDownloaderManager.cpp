/*
 * Fetches the files of the rooms that come next in the story, one file at a time. Loading a room
 * raises the furthest position reached and calls resume, which continues a room already begun or
 * lines up the next ones. From there fetchNextFile, fileEnded and beginNextRoom call one another
 * until the rooms run out or mDownloading is false.
 */
#include "game/Backend/RoomDownloader/RoomDownloaderManager.h"

#include "content/Rooms.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/ContentLoader/ContentLoaderManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/RoomDownloader/RoomFiles.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/Backend/Rooms/RoomsManager.h"
#include "game/BackendInterfaces/IRoomData.h"
#include "game/utils/Download/DownloadManager.h"
#include "game/utils/EnableFeatures.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/display/MovieClip.h"

#include <algorithm>

namespace game {
namespace {

constexpr int DOWNLOAD_PRIORITY = -3;

std::size_t roomsFetchedAhead() { return ConfigurationManager::isIPodTouch4() ? 1 : 3; }

// Rooms outside the story's order.
bool isException(const std::string& room) { return room == content::TUTORIAL_ROOM || room == content::SAFEHOUSE; }

} // namespace

RoomDownloaderManager::RoomDownloaderManager() { mManagerSync.addManager(Core::rooms()); }

void RoomDownloaderManager::onInitManager()
{
    const rt::Json& content = Core::contentLoader()->getJsonFileContent("rooms/roomsOrder.json");
    for (const rt::Json& room : content["RoomsOrder"].items()) mRoomsOrder.push_back(room.asText());
    // Without the listeners nothing calls resume, so no download starts.
    if (mRoomsOrder.empty() || !EnableFeatures::enableRoomDownloader) return;
    GlobalEvents::addEventListener(RoomEvent::ROOM_LOADED, this, &RoomDownloaderManager::onRoomLoaded);
    GlobalEvents::addEventListener(RoomEvent::LEAVE_ROOM, this, &RoomDownloaderManager::onLeaveRoom);
}

void RoomDownloaderManager::onRoomLoaded(RoomEvent& event)
{
    const std::string& room = event.roomData()->roomName();
    if (isException(room)) return;
    const auto found = std::ranges::find(mRoomsOrder, room);
    // A room missing from the order counts as position 0 and so can't raise the maximum.
    const int position = found == mRoomsOrder.end() ? 0 : static_cast<int>(found - mRoomsOrder.begin());
    mMaxVisitedRoom = std::max(mMaxVisitedRoom, position);
    resume();
}

void RoomDownloaderManager::resume()
{
    if (!mCurrentRoom.empty()) {
        mDownloading = true;
        return fetchNextFile();
    }
    if (!Core::configuration()->enableRoomDownloader()) return;
    const std::size_t first = static_cast<std::size_t>(mMaxVisitedRoom) + 1;
    // With ten rooms, position 4 reached and three fetched ahead, this queues 5, 6 and 7. At
    // position 9 both bounds are 10 and nothing is queued.
    const std::size_t last = std::min(first + roomsFetchedAhead(), mRoomsOrder.size());
    for (std::size_t i = first; i < last; ++i) mDownloadingRooms.push_back(mRoomsOrder[i]);
    beginNextRoom();
}

void RoomDownloaderManager::beginNextRoom()
{
    mCurrentRoom.clear();
    while (!mDownloadingRooms.empty() && mCurrentRoom.empty()) {
        if (!mDownloadedRooms.contains(mDownloadingRooms.front())) mCurrentRoom = mDownloadingRooms.front();
        mDownloadingRooms.pop_front();
    }
    mDownloading = !mCurrentRoom.empty();
    if (!mDownloading) return;
    const std::vector<std::string> files = roomFiles(mCurrentRoom);
    mDownloadingQueue.assign(files.begin(), files.end());
    fetchNextFile();
}

void RoomDownloaderManager::fetchNextFile()
{
    // A file may still be under way when resume is called; its fileEnded then carries the queue
    // on.
    if (!mDownloading || mFileInFlight) return;
    if (mDownloadingQueue.empty()) {
        mDownloadedRooms.insert(mCurrentRoom);
        return beginNextRoom();
    }
    // A copy, because pop_front destroys the element.
    const std::string url = mDownloadingQueue.front();
    mDownloadingQueue.pop_front();
    // Set before the call, so that a callback run from within loadFile could still clear it.
    mFileInFlight = true;
    Core::download()->loadFile(
        url, this, [this, url](const Content& content) { fileEnded(url, content); }, DOWNLOAD_PRIORITY);
}

void RoomDownloaderManager::fileEnded(const std::string& url, const Content& content)
{
    const auto clip = content.clip();
    // A room object's clip can name further files. They join the queue before fetchNextFile runs
    // again, otherwise the room could be marked as downloaded without them.
    if (clip && url.find("Items/Room/") != std::string::npos)
        for (const std::string& file : filesBehindObject(url, *clip)) mDownloadingQueue.push_back(file);
    mFileInFlight = false;
    fetchNextFile();
}

} // namespace game
