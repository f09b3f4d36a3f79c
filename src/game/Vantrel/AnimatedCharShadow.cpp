/*
 * Draws one shared shadow picture under characters. init draws a clip into a bitmap,
 * renderShadowXY makes a sprite from it whenever the context number has changed, and reset lets
 * both go. Until init has found the clip, nothing is drawn.
 */
#include "game/Vantrel/AnimatedCharShadow.h"

#include "game/Renderer/HWPrograms.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/Renderer/RenderableSprite.h"
#include "game/Vantrel/Data/Configuration.h"
#include "runtime/Runtime.h"
#include "runtime/clips/ClipLibrary.h"
#include "runtime/display/Bitmap.h"

#include <cmath>

namespace game {
namespace {

constexpr const char* SYMBOL = "AvatarShadowSymbol";
constexpr double SIZE = 0.85; // of the drawing

struct Shadow {
    std::shared_ptr<const rt::Image> picture;
    std::unique_ptr<RenderableSprite> sprite; // of one context
    int contextNumber = 0;
};
std::unique_ptr<Shadow> shadow;

} // namespace

void AnimatedCharShadow::init()
{
    const auto clip = rt::runtime().clips->create(SYMBOL);
    if (!clip) return;
    const rt::Rect bounds = clip->localBounds();
    rt::BitmapData bitmap(static_cast<int>(std::ceil(bounds.width)), static_cast<int>(std::ceil(bounds.height)));
    // A clip's bounds may begin at negative coordinates, which a bitmap doesn't have: with
    // bounds.x = -20 everything moves 20 to the right, and nothing is cut off.
    bitmap.draw(*clip, rt::Matrix2D::translation(-bounds.x, -bounds.y));
    shadow = std::make_unique<Shadow>();
    shadow->picture = bitmap.image();
}

void AnimatedCharShadow::reset() { shadow.reset(); }

void AnimatedCharShadow::renderShadowXY(double x, double y, double scale)
{
    if (!shadow) return;
    HardwareRoomDisplay& renderer = *HardwareRoomDisplay::instance();
    // The picture outlives a context, the sprite doesn't, so only the sprite is made again.
    if (shadow->contextNumber != renderer.contextNumber()) {
        shadow->sprite = std::make_unique<RenderableSprite>(*shadow->picture, 0, 0, false, "Avatar_Shadow_Singelton");
        shadow->contextNumber = renderer.contextNumber();
    }
    const double size = SIZE * Configuration::worldScaleFactor() * scale;
    const double left = x - shadow->picture->width * size / 2, top = y - shadow->picture->height * size / 2;
    renderer.drawQuad(*renderer.programs().defaultProgram, *shadow->sprite,
                      rt::Matrix4::scaling(size, size).then(rt::Matrix4::translation(left, top)));
}

} // namespace game
