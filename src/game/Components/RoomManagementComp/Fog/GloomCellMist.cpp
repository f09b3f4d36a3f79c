#include "game/Components/RoomManagementComp/Fog/GloomCellMist.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "runtime/Runtime.h"
#include "runtime/clips/ClipLibrary.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/MovieClip.h"

#include <cmath>

namespace game {
namespace {

std::string edgeName(std::size_t side) { return "L" + std::to_string(side); }

void showLabel(const rt::MovieClip& mist, const std::string& part, const std::string& label)
{
    if (const auto clip = mist.find<rt::MovieClip>(part)) clip->gotoAndStop(label);
}

// Edges know their own neighbour, corners the three around them.
std::shared_ptr<const rt::Image> draw(const GloomCellMist::CoveredNeighbours& isCovered,
                                      const GloomCellMist::CoveredNeighbours& beyondCorners)
{
    // Soft enough to be drawn small and enlarged for large screens.
    const auto mist = rt::runtime().clips->create("GloomCell1x1")->find<rt::MovieClip>("gloomBack");
    for (std::size_t side = 0; side < isCovered.size(); ++side) {
        const std::size_t next = (side + 1) % isCovered.size();
        showLabel(*mist, edgeName(side), isCovered[side] ? "normal" : "fadeout");
        const std::string corner = {isCovered[side] ? 'N' : 'O', isCovered[next] ? 'N' : 'O'};
        const bool isNotched = isCovered[side] && isCovered[next] && !beyondCorners[side];
        showLabel(*mist, edgeName(side) + edgeName(next), isNotched ? "notch" : corner);
    }
    const rt::Rect bounds = mist->localBounds();
    rt::BitmapData picture(static_cast<int>(std::ceil(bounds.width)), static_cast<int>(std::ceil(bounds.height)));
    picture.draw(*mist, rt::Matrix2D::translation(bounds.width / 2, 0)); // drawn down from its upper corner
    return picture.image();
}

} // namespace

GloomCellMist::GloomCellMist(const CoveredNeighbours& isCovered, const CoveredNeighbours& beyondCorners)
    : HWBitmap(draw(isCovered, beyondCorners), ConfigurationManager::deviceScaleFactor())
{
}

} // namespace game
