/*
 * Chooses the one clip factory for the device; it must run before Symbols::getSymbol, which uses
 * the instance without checking it.
 */
#include "game/Application/Symbols/Symbols.h"

#include "game/Backend/Configuration/ConfigurationManager.h"

namespace game {

void Symbols::init()
{
    // The iPhone test comes first, so an iPhone gets phone art even if it also counts as HD.
    // Another call replaces the factory, and pointers taken from instance() before it no longer
    // hold.
    if (ConfigurationManager::isIPhone())
        mInstance = std::make_unique<PhoneSymbolCreator>();
    else if (ConfigurationManager::isHD())
        mInstance = std::make_unique<HDSymbolCreator>();
    else
        mInstance = std::make_unique<SDSymbolCreator>();
}

} // namespace game
