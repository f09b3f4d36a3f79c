/*
 * Copies a clip for the GPU and replaces that copy on request.
 */
#include "game/Renderer/HWDisplayObjectRefresh.h"

namespace game {

HWDisplayObjectRefresh::HWDisplayObjectRefresh(const rt::DisplayObject& mc, bool autoScale)
    : displayIcon(std::make_unique<HWDispayObject>(mc, std::nullopt, autoScale))
{
}

void HWDisplayObjectRefresh::refresh(const rt::DisplayObject& mc, bool autoScale)
{
    auto fresh = std::make_unique<HWDispayObject>(mc, std::nullopt, autoScale);
    // Reads the old copy's position, so it must precede the move.
    fresh->setPos(x(), y());
    displayIcon = std::move(fresh);
}

} // namespace game
