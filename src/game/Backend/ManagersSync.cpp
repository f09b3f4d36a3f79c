/*
 * Tells whether all added managers are ready; with none added the answer is true.
 */
#include "game/Backend/ManagersSync.h"

#include "game/Backend/BaseManager.h"

#include <algorithm>

namespace game {

bool ManagersSync::areManagersReady() const
{
    return std::all_of(mManagers.begin(), mManagers.end(),
                       [](const BaseManager* manager) { return manager->isReady(); });
}

} // namespace game
