#pragma once

#include "game/Components/RoomManagementComp/Entering/RoomEntry.h"
#include "game/Components/RoomManagementComp/Entering/SponsorMessage.h"

namespace rt {
class MovieClip;
}

namespace game {

class RequestEnterPrivateRoomEvent;
class RequestEnterRoomEvent;

// Takes the player from room to room, and knows where he is.
class RoomTravel : public rt::Owner {
public:
    struct Handlers {
        std::function<void()> onLeave;                            // all that the room has ends
        std::function<void(std::unique_ptr<RoomScene>)> onArrive; // at an empty room
        RoomEntry::IsLoaded isLoaded;                             // an object that the player waits for
    };
    void init(Handlers handlers);

    static const JoinRoomRequest& here() { return mHere; }       // no names before the first room
    RoomData* room() const { return mRoom; }                     // being entered, already before the old one has gone
    bool isBuilt() const { return mEntry && mEntry->isBuilt(); } // false while its art is on its way
    bool isComplete() const { return mIsComplete; }              // the player may act

private:
    void onRequestEnterRoom(RequestEnterRoomEvent& event);
    void onRequestEnterPrivateRoom(RequestEnterPrivateRoomEvent& event);
    void requestRoom(const JoinRoomRequest& request);
    void joinRoom(const JoinRoomRequest& request);
    void enterRoom(const JoinRoomRequest& request);
    void onWindowsClosed();
    void leaveRoom(const std::string& nextRoom);
    void showVenueLoadingScreen(const std::string& roomName);
    void arrive(std::unique_ptr<RoomScene> scene);
    void onRoomDataLoaded();
    void onItemsLoaded(const std::vector<std::string>& missing);
    void onEntryFailed(const std::string& problem);
    void onStage3DReady();

    Handlers mHandlers;
    static inline JoinRoomRequest mHere;
    std::string mPrevRoom;
    RoomData* mRoom = nullptr;
    std::unique_ptr<RoomEntry> mEntry; // the last one, also when it is complete; null before the first
    bool mIsComplete = false;
    SponsorMessage mSponsorMessage;
    std::shared_ptr<rt::MovieClip> mVenueLoadingSymbol;
};

} // namespace game
