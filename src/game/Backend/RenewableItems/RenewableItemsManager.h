#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IRenewableItemsManager.h"

namespace game {

// Stand-in.
class RenewableItemsManager : public BaseManager, public IRenewableItemsManager {};

} // namespace game
