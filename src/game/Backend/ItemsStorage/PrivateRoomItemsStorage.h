#pragma once

namespace game {

// Stand-in.
class PrivateRoomItemsStorage {};

} // namespace game
