/*
 * Puts arrows over room objects and fogged cells to show the player what to do next. Arrows are
 * kept by the id of what they point at, so there is one for each id. Those on objects are placed
 * again on every frame, while those on cells are placed once. Cells that are not in the fog yet
 * wait in a second map until a room that has them is loaded. init() must run for the frame and
 * room events to arrive.
 */
#include "game/Controllers/GuideArrowsController.h"

#include "game/Application/AppKernel.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Components/RoomManagementComp/Fog/GloomCell.h"
#include "game/Components/RoomManagementComp/Fog/GloomManager.h"
#include "game/Components/RoomManagementComp/Objects/InteractiveObject.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Components/Tooltips/TooltipsManager.h"
#include "game/Controllers/QueueController.h"
#include "game/Renderer/HWToolTip.h"
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"
#include "game/UIUtilities/TimeManager.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/display/MovieClip.h"

#include <cstdio>

namespace game {
namespace {

constexpr double ANIMATION_OFFSET_Y = 10;     // pixels of the room
// A full swing takes 2 * pi / 10, about 0.63 seconds.
constexpr double ANIMATION_SPEED_FACTOR = 10; // radians a second

// A cell counts as tapped once it shows its hint, or when it is no longer among the fogged cells.
bool wasTapped(const std::string& cellId)
{
    const auto& fogged = AppKernel::room()->gloom().cells();
    const auto cell = fogged.find(cellId);
    return cell == fogged.end() || cell->second->showsHint();
}

std::unique_ptr<HWToolTip> pictureOf(const std::string& arrowType)
{
    // The frame is chosen before the tooltip is made from the clip.
    const auto clip = Symbols::getSymbol("GuideArrowSymbol");
    clip->find<rt::MovieClip>("innerArrow")->gotoAndStop(arrowType);
    return std::make_unique<HWToolTip>(*clip, HardwareRoomDisplay::LAYER_0);
}

} // namespace

GuideArrowsController::GuideArrowsController() = default;
GuideArrowsController::~GuideArrowsController() = default;

void GuideArrowsController::init()
{
    GlobalEvents::addEventListener("enterFrame", this, &GuideArrowsController::updateArrowPos);
    GlobalEvents::addEventListener(RoomEvent::ROOM_BACKGROUND_LOADED, this, &GuideArrowsController::onRoomShown);
}

void GuideArrowsController::addArrowToBaseObject(const std::string& objectId, const std::string& arrowType,
                                                 double yOffset, bool activeAnim)
{
    const auto object = std::dynamic_pointer_cast<BaseRoomObject>(AppKernel::room()->getRoomObject(objectId));
    if (!object) return;
    mActiveAnimation = activeAnim;
    // Replaces an arrow that the id already has. The true makes updateArrowPos() follow the
    // object.
    Arrow& arrow = mArrowsById[objectId] = {pictureOf(arrowType), true, yOffset};
    // The arrow may cover the object, so a tap on it is passed on. The weak pointer keeps the
    // arrow from holding a removed object alive.
    arrow.picture->RegisterOnMouseClick([target = std::weak_ptr(object)] {
        if (const auto touched = target.lock()) touched->onMouse("click");
    });
    // Placed at once, rather than standing elsewhere until the next frame.
    place(arrow, *object);
}

// Leaves an arrow that is already there as it is, with its own type and its own way to end.
void GuideArrowsController::pointOut(const std::string& id)
{
    if (pointsAt(id)) return;
    if (AppKernel::room()->gloom().cells().contains(id))
        placeOnCell(id, GUIDE_ARROW_TYPE);
    else
        addArrowToBaseObject(id, GUIDE_ARROW_TYPE);
    // Looked up again because no arrow is made when the object isn't in the room or the cell id
    // can't be read.
    if (const auto arrow = mArrowsById.find(id); arrow != mArrowsById.end()) arrow->second.endsWhenTapped = true;
}

void GuideArrowsController::updateArrowPos()
{
    // 1 + sin runs from 0 to 2, so the arrow floats between 0 and 20 pixels above its place.
    if (mActiveAnimation)
        mAnimOffsetY = ANIMATION_OFFSET_Y * (1 + std::sin(TimeManager::frameTime() * ANIMATION_SPEED_FACTOR));
    std::erase_if(mArrowsById, [this](const auto& entry) {
        const auto& [id, arrow] = entry;
        if (!arrow.followsObject) return arrow.endsWhenTapped && wasTapped(id);
        // Found anew by id on each frame, as the room's object may have changed. An arrow whose
        // object is missing stays where it was, unless it ends when tapped.
        const auto object = std::dynamic_pointer_cast<BaseRoomObject>(AppKernel::room()->getRoomObject(id));
        if (object) place(arrow, *object);
        return arrow.endsWhenTapped &&
               (!object || object->isInProgress() || AppKernel::ioTooltipsManager()->isShowing(*object));
    });
}

// It says what to do next: there is none while the player works, nor behind the label of what it points at.
void GuideArrowsController::place(const Arrow& arrow, const BaseRoomObject& object) const
{
    HWToolTip& picture = *arrow.picture;
    picture.setVisible(!AppKernel::queue()->isAtWork() && !AppKernel::ioTooltipsManager()->isShowing(object));
    // Characters are placed by their tile and head height; the arrow's yOffset and the swing don't
    // apply to them.
    if (object.isCharacter()) {
        const rt::Point tile = object.tilePoint().value_or(rt::Point());
        const rt::Point place = TileMap::getInstance()->pointInTileToWorldPoint(tile.x, tile.y);
        return picture.setPos(place.x - picture.width() / 2.0,
                              place.y - CharacterView::headHeight() - picture.height());
    }
    // Centres the arrow: an object at x 100 with width 60 and a picture 20 wide give 100 + 30 - 10
    // = 120.
    picture.setPos(object.WorldPosX() + object.width() / 2 - picture.width() / 2.0,
                   object.WorldPosY() + object.extraItemLocator()->y() - picture.height() - arrow.yOffset -
                       mAnimOffsetY);
}

void GuideArrowsController::addArrowToGloomArea(const std::string& cellId, const std::string& arrowType)
{
    if (AppKernel::room()->gloom().cells().contains(cellId))
        placeOnCell(cellId, arrowType);
    else
        mWaitingCells[cellId] = arrowType;
}

void GuideArrowsController::onRoomShown()
{
    const auto& cells = AppKernel::room()->gloom().cells();
    // erase returns the next entry, so the loop steps on by itself only where a cell goes on
    // waiting.
    for (auto waiting = mWaitingCells.begin(); waiting != mWaitingCells.end();) {
        if (!cells.contains(waiting->first)) {
            ++waiting;
            continue;
        }
        placeOnCell(waiting->first, waiting->second);
        waiting = mWaitingCells.erase(waiting);
    }
}

void GuideArrowsController::placeOnCell(const std::string& cellId, const std::string& arrowType)
{
    int column = 0, row = 0;
    // The id is "column x row", counted in cells. With a cell size of 10, "3x2" has its middle at
    // tile 35, 25. An id of another form gets no arrow.
    if (std::sscanf(cellId.c_str(), "%dx%d", &column, &row) != 2) return;
    const double size = AppKernel::room()->currentRoomData()->cellSize();
    const rt::Point middle = TileMap::getInstance()->tileToWorldPoint(static_cast<int>(column * size + size / 2),
                                                                      static_cast<int>(row * size + size / 2));
    const auto& picture = (mArrowsById[cellId] = {pictureOf(arrowType)}).picture;
    // The arrow's lower edge stands on the middle of the cell.
    picture->setPos(middle.x - picture->width() / 2.0, middle.y - picture->height());
}

void GuideArrowsController::removeArrow(const std::string& id)
{
    // The id may be shown or still waiting, so both maps are cleared of it; erasing an absent id
    // does nothing.
    mArrowsById.erase(id);
    mWaitingCells.erase(id);
}

// Removes the arrows on show; cells that still wait keep their entries.
void GuideArrowsController::clearAll() { mArrowsById.clear(); }

} // namespace game
