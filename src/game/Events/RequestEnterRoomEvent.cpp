/*
 * Builds the request to enter a room; an empty user name is replaced at once by that of the
 * logged-in player.
 */
#include "game/Events/RequestEnterRoomEvent.h"

#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/QWBackend.h"

namespace game {

RequestEnterRoomEvent::RequestEnterRoomEvent(std::string type, IRoomData* room, std::string userName)
    : Event(std::move(type)),
      mRoom(room),
      mUserName(userName.empty() ? QWBackend::authentication()->getUsername() : std::move(userName))
{
}

} // namespace game
