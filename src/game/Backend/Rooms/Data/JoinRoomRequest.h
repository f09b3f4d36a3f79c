#pragma once

#include <string>

namespace game {

// Whose room was asked for, and which.
class JoinRoomRequest {
public:
    JoinRoomRequest() = default;
    JoinRoomRequest(std::string username, std::string roomName)
        : mUsername(std::move(username)), mRoomName(std::move(roomName))
    {
    }
    const std::string& username() const { return mUsername; }
    const std::string& roomName() const { return mRoomName; }
    bool operator==(const JoinRoomRequest&) const = default;

private:
    std::string mUsername;
    std::string mRoomName;
};

} // namespace game
