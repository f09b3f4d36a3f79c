/*
 * Supplies an HWBG2, which is given this renderer, as the room's background.
 */
#include "game/Renderer/HWRD2.h"

#include "game/Renderer/HWBG2.h"

namespace game {

std::unique_ptr<HWBackground> HWRD2::createHWBG(rt::Point startingPoint) const
{
    return std::make_unique<HWBG2>(*this, startingPoint);
}

} // namespace game
