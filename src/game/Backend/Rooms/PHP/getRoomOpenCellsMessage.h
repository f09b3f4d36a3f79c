#pragma once

#include "game/Backend/PHPBaseReply.h"

namespace game {

// The open gloom cells of a user's room: "3x0,4x0".
class getRoomOpenCellsMessage : public PHPBaseReply {
public:
    getRoomOpenCellsMessage(const rt::Json& element, std::string username)
        : PHPBaseReply(element), mUsername(std::move(username))
    {
    }
    const std::string& username() const { return mUsername; }

private:
    std::string mUsername;
};

} // namespace game
