/*
 * Passes the server's answer to a speed-up on to listeners, with the object, its room and the
 * price. handle_speedUp dispatches it for refusals too, so a listener must ask valid() before it
 * treats the production as ended.
 */
#pragma once

#include "game/Backend/BaseEvent.h"
#include "game/Backend/Interactions/Events/InteractionsEvents.h"
#include "game/Backend/PHPBaseReply.h"

namespace game {

// The server has answered whether a building's production ends now.
class SpeedUpEvent : public BaseEvent {
public:
    SpeedUpEvent(std::string objectId, std::string roomName, int price, std::string errorCode = PHPBaseReply::ERROR_OK)
        : BaseEvent(InteractionsEvents::SPEED_UP_EVENT, std::move(errorCode)),
          mObjectId(std::move(objectId)),
          mRoomName(std::move(roomName)),
          mPrice(price)
    {
    }
    const std::string& objectId() const { return mObjectId; }
    const std::string& roomName() const { return mRoomName; }
    int price() const { return mPrice; } // in hard currency
    bool valid() const { return errorCode() == PHPBaseReply::ERROR_OK; }

private:
    std::string mObjectId;
    std::string mRoomName;
    int mPrice;
};

} // namespace game
