/*
 * Puts a picture of a clip on the renderer's tool tip layer and attaches tap handlers to it.
 * Showing has to come before onClick(), which works on the picture made there. The clip is held by
 * a bare pointer, so it must still exist when one of its parts is given a handler.
 */
#include "game/Components/RoomManagementComp/Camera/RoomOverlay.h"

#include "game/Renderer/HWPanel.h"
#include "runtime/display/DisplayObject.h"

namespace game {

RoomOverlay::RoomOverlay() = default;
RoomOverlay::~RoomOverlay() = default;

void RoomOverlay::show(const rt::DisplayObject& clip, rt::Point place)
{
    const rt::Rect bounds = clip.localBounds();
    mClip = &clip;
    // The picture is shifted to begin at 0, 0, and setPos() adds the same bounds back. A clip that
    // begins at x -20, shown at 100, gets its picture at 80.
    mCopy = std::make_unique<HWToolTip>(clip, HardwareRoomDisplay::LAYER_TOOL_TIPS,
                                        rt::Matrix2D::translation(-bounds.x, -bounds.y));
    mCopy->setPos(place.x + bounds.x, place.y + bounds.y);
}

void RoomOverlay::showPanel(const rt::DisplayObject& clip, rt::Point place)
{
    mClip = &clip;
    mCopy = std::make_unique<HWPanel>(clip, HardwareRoomDisplay::LAYER_TOOL_TIPS, place);
}

void RoomOverlay::hide() { mCopy.reset(); }

void RoomOverlay::onClick(std::function<void()> handler) { mCopy->RegisterOnMouseClick(std::move(handler)); }

void RoomOverlay::onClick(const rt::DisplayObject& part, std::function<void()> handler)
{
    const rt::Rect bounds = mClip->localBounds();
    // From the clip's coordinates to the picture's: a part at -5 in a clip that begins at -20 lies
    // at 15.
    rt::Rect area = part.getBounds(mClip);
    area.x -= bounds.x;
    area.y -= bounds.y;
    mCopy->RegisterOnMouseClick(std::move(handler), area);
}

} // namespace game
