/*
 * Gives the texture back to Stage3DAllocator and empties the pointer, so a repeated dispose does
 * nothing.
 */
#include "game/Renderer/Stage3DResrouce.h"

#include "game/Renderer/Stage3DAllocator.h"

#include <utility>

namespace game {

void Stage3DResrouce::dispose()
{
    if (const auto texture = std::exchange(stage3DTexture, nullptr)) Stage3DAllocator::dispose(texture);
}

} // namespace game
