/*
 * Makes the default provider at first use, unless setInstance came earlier.
 */
#include "game/Vantrel/Data/URLManager.h"

namespace game::vantrel {

IURLManager& URLManager::getInstance()
{
    if (!mInstance) mInstance = std::make_unique<URLManager>();
    return *mInstance;
}

} // namespace game::vantrel
