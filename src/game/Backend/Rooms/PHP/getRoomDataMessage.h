/*
 * Takes the combined reply about a room apart. Each accessor looks up one key and wraps its
 * element in the message type of that part, so RoomsManager can pass the parts to the same
 * handlers that take such messages singly. Nothing is cached: every call wraps the element anew.
 */
#pragma once

#include "game/Backend/Rooms/PHP/getDepletableCreateOrderMessage.h"
#include "game/Backend/Rooms/PHP/getInteractiveObjectsMessage.h"
#include "game/Backend/Rooms/PHP/getPrivateRoomObjectsMessage.h"
#include "game/Backend/Rooms/PHP/getRoomOpenCellsMessage.h"

#include <optional>

namespace game {

// All about a room on entering it. Each part is a reply of its own, and any may be missing.
class getRoomDataMessage : public PHPBaseReply {
public:
    using PHPBaseReply::PHPBaseReply;

    const std::string& username() const { return dataObject()["username"].asText(); }
    const std::string& roomName() const { return dataObject()["roomName"].asText(); }

    // The cells are mere text without an owner, so the user name of the whole reply goes along;
    // handle_getRoomOpenCells compares it with the player's.
    std::optional<getRoomOpenCellsMessage> roomOpenCells() const
    {
        return part<getRoomOpenCellsMessage>("roomOpenCells", username());
    }
    std::optional<getInteractiveObjectsMessage> ioMessage() const { return part<getInteractiveObjectsMessage>("io"); }
    std::optional<getPrivateRoomObjectsMessage> privateRoomMessage() const
    {
        return part<getPrivateRoomObjectsMessage>("private");
    }
    std::optional<getDepletableCreateOrderMessage> depletableCreateOrder() const
    {
        return part<getDepletableCreateOrderMessage>("depletableCreateOrder");
    }

private:
    // `more` is what Message's constructor takes after the element: the user name for the open
    // cells, nothing for the other parts.
    template <class Message, class... More>
    std::optional<Message> part(const char* name, const More&... more) const
    {
        const rt::Json& element = dataObject()[name];
        // A part that is null counts as missing, and the caller skips its handler.
        if (element.isNull()) return std::nullopt;
        return Message(element, more...);
    }
};

} // namespace game
