#pragma once

#include "game/BackendInterfaces/IBaseManager.h"

namespace game {

// Energy and stamina coming back; it works by itself.
class IRenewableItemsManager : public virtual IBaseManager {};

} // namespace game
