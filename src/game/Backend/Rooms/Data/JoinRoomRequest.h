/*
 * Pairs a user name with a room name, so that the same room name under two users makes two
 * different requests. Equality compares both names.
 */
#pragma once

#include "content/Rooms.h"

#include <string>

namespace game {

// Whose room was asked for, and which.
class JoinRoomRequest {
public:
    static constexpr const char* PRIVATE_ROOM_ID = content::SAFEHOUSE;

    JoinRoomRequest() = default;
    JoinRoomRequest(std::string username, std::string roomName)
        : mUsername(std::move(username)), mRoomName(std::move(roomName))
    {
    }
    const std::string& username() const { return mUsername; }
    const std::string& roomName() const { return mRoomName; }
    // Tests the beginning, so a longer name that starts with PRIVATE_ROOM_ID counts too.
    bool isPrivate() const { return mRoomName.starts_with(PRIVATE_ROOM_ID); } // a safehouse
    bool operator==(const JoinRoomRequest&) const = default;

private:
    std::string mUsername;
    std::string mRoomName;
};

} // namespace game
