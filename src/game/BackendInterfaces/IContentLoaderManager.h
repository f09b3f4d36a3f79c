#pragma once

#include "game/BackendInterfaces/IBaseManager.h"

namespace game {

// The shared content files; backend only.
class IContentLoaderManager : public virtual IBaseManager {};

} // namespace game
