/*
 * Uploads a picture's texture and works out the constants that size its quad and tell how much of
 * the texture it shows.
 */
#include "game/Renderer/TileBasedRoomDisplay/RenderData.h"

#include "game/Renderer/ATFData.h"
#include "game/Renderer/Stage3DUtils.h"

#include <cmath>

namespace game {
namespace {

SpriteConstants constantsOf(const ATFData& container, double width, double height, double scaleUp)
{
    width = std::trunc(width), height = std::trunc(height);
    // A quad 150 wide over a texture 128 wide at scaleUp 1.5 shows 150 / 128 / 1.5, about 0.78 of
    // it.
    const auto part = [scaleUp](double shown, int side) { return static_cast<float>(shown / side / scaleUp); };
    return {static_cast<float>(width), static_cast<float>(height), part(width, container.width()),
            part(height, container.height())};
}

} // namespace

RenderData::RenderData(const ATFData& container, double width, double height, double scaleUp)
    : texture(container.width(), container.height(), container.width(), container.height()),
      mSpriteScale(constantsOf(container, width, height, scaleUp))
{
    texture.stage3DTexture = Stage3DUtils::createTexture(container, "DPO_ATF_UPDATE");
}

} // namespace game
