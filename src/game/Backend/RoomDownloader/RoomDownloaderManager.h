#pragma once

#include "game/Backend/BaseManager.h"

#include <deque>
#include <set>
#include <string>
#include <vector>

namespace game {

class Content;
class RoomEvent;

// Fetches the art of the rooms that come next in the story, one file at a time, so that it is
// in the disk cache when the player gets there. Pauses while a room is being left.
class RoomDownloaderManager : public BaseManager {
public:
    RoomDownloaderManager();

protected:
    void onInitManager() override;

private:
    void onRoomLoaded(RoomEvent& event);
    void onLeaveRoom() { mDownloading = false; }

    void resume();
    void beginNextRoom();
    void fetchNextFile();
    void fileEnded(const std::string& url, const Content& content);

    std::vector<std::string> mRoomsOrder;
    int mMaxVisitedRoom = -1;                  // position in the order
    std::deque<std::string> mDownloadingRooms; // still to fetch
    std::string mCurrentRoom;
    std::deque<std::string> mDownloadingQueue; // files of the current room, not yet started
    bool mFileInFlight = false;
    bool mDownloading = false;
    std::set<std::string> mDownloadedRooms;
};

} // namespace game
