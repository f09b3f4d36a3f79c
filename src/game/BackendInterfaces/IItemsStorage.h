#pragma once

#include "game/BackendInterfaces/IOwnedItems.h"

namespace game {

// Items put away, not placed anywhere.
class IItemsStorage : public virtual IOwnedItems {};

} // namespace game
