/*
 * Holds the bus's one dispatcher, made on first use.
 */
#include "game/utils/GlobalEvents.h"

namespace game {

rt::EventDispatcher& GlobalEvents::bus()
{
    static rt::EventDispatcher dispatcher;
    return dispatcher;
}

} // namespace game
