/*
 * Finds a tile for a new building by trying them all: findFreeGround gathers the tiles that
 * canStand accepts, sorts them by distance from the wanted one and rates each in turn through a
 * View. A View shifts the building's present picture to the candidate tile and looks for faults
 * there, so the building itself stays where it is. Faults compare as a tuple: overlapping
 * something weighs more than leaving the screen, and that more than a menu over somebody's head.
 * The first faultless tile ends the search.
 */
#include "game/Components/RoomManagementComp/Buildings/FreeGround.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomObject.h"
#include "game/Components/RoomManagementComp/Fog/GloomManager.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Renderer/HWPanel.h"
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"
#include "game/utils/FreeScreen.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <tuple>
#include <vector>

namespace game {
namespace {

// Of the menu above the building, in pixels of the room.
double menuLength(double units) { return ConfigurationManager::getValueForDevice(units) * HWPanel::unit(); }
double menuWidth() { return menuLength(206); }
double menuHeight() { return menuLength(82); }

// What there would be to see of a building on some tile.
class View {
public:
    View(const RoomDisplayManager& room, const PrivateRoomObject& building, rt::Point tile)
        : mRoom(room), mBuilding(building), mPicture(building.drawnArea())
    {
        // The picture is measured where the building stands now, so it moves by the difference
        // between the two places: with the building at x 100 and its picture starting at 80, a
        // tile at 300 gives a picture starting at 280.
        const rt::Point place = room.getWorldRoomPoint(tile);
        mPicture.x += place.x - building.x();
        mPicture.y += place.y - building.y();
    }

    bool isOnScreen() const
    {
        // Two opposite corners are enough for a rectangle. The upper one is raised by the menu's
        // height, so that the menu has room as well.
        const rt::Rect screen = freeScreen();
        return screen.contains(onStage({mPicture.x, mPicture.y - menuHeight()})) &&
               screen.contains(onStage({mPicture.x + mPicture.width, mPicture.y + mPicture.height}));
    }

    // How much it would hide, or be hidden by. People come in at the room's start.
    int overlaps() const
    {
        const rt::Point start = mRoom.getWorldRoomPoint(mRoom.currentRoomData()->avatarStartPosTile());
        const auto others = std::ranges::count_if(mRoom.getCurrentRoomObjects(), [this](const auto& entry) {
            return entry.second.get() != &mBuilding && overlaps(*entry.second);
        });
        // The bool adds 1: covering the arrival place counts as much as one overlapped object.
        return static_cast<int>(others) + mPicture.intersects(CharacterView::areaAt(start));
    }

    // By the menu above it.
    bool hidesFace() const
    {
        const double width = menuWidth(), height = menuHeight();
        const rt::Rect menu{mPicture.x + (mPicture.width - width) / 2, mPicture.y - height, width, height};
        return std::ranges::any_of(mRoom.getCurrentRoomObjects(), [&menu](const auto& entry) {
            const DynamicPlacementObject& person = *entry.second;
            rt::Rect head = CharacterView::areaAt({person.x(), person.y()});
            // Only the upper half of a person counts, so a menu across the legs is no fault.
            head.height /= 2;
            return (person.isCharacter() || person.isCharacterView()) && menu.intersects(head);
        });
    }

private:
    rt::Point onStage(rt::Point world) const { return mRoom.roomTopLayer()->localToGlobal(world); }

    // Pictures have empty corners: what counts is whether both show something at the same place.
    bool overlaps(const DynamicPlacementObject& other) const
    {
        constexpr int POINTS = 8; // each way
        if (other.isCharacter() || other.isCharacterView())
            return mPicture.intersects(CharacterView::areaAt({other.x(), other.y()}));
        const auto* thing = dynamic_cast<const BaseRoomObject*>(&other);
        const rt::Rect shared = mPicture.intersection(other.drawnArea());
        if (!thing || shared.isEmpty()) return false;
        const rt::Rect now = mBuilding.drawnArea();
        // Samples the centres of an 8 by 8 grid over the shared rectangle: at a width of 80 the
        // columns lie 5, 15 and so on up to 75 from its left edge. One point where both show
        // something is enough.
        for (int i = 0; i < POINTS * POINTS; ++i) {
            const rt::Point point{shared.x + shared.width * (i % POINTS + 0.5) / POINTS,
                                  shared.y + shared.height * (i / POINTS + 0.5) / POINTS};
            // The other object is tested where it is, but the building's picture isn't at the
            // candidate place yet, so its point is carried back to where it is drawn now.
            const rt::Point there = onStage(point),
                            here = onStage({point.x - mPicture.x + now.x, point.y - mPicture.y + now.y});
            if (thing->hitTestPixelPerfect(there.x, there.y) && mBuilding.hitTestPixelPerfect(here.x, here.y))
                return true;
        }
        return false;
    }

    const RoomDisplayManager& mRoom;
    const PrivateRoomObject& mBuilding;
    rt::Rect mPicture; // in the tile map's world
};

} // namespace

bool canStand(const RoomDisplayManager& room, const PrivateRoomObject& building, rt::Point tile)
{
    return !room.tileMap()->collide(tile, building.numWidthTiles(), building.numLengthTiles()) &&
           !room.gloom().isTileUnderGloom(tile.x, tile.y);
}

rt::Point findFreeGround(const RoomDisplayManager& room, const PrivateRoomObject& building, rt::Point wanted)
{
    std::vector<rt::Point> free;
    for (int x = 0; x < room.tileMap()->width(); ++x)
        for (int y = 0; y < room.tileMap()->length(); ++y)
            if (const rt::Point tile{double(x), double(y)}; canStand(room, building, tile)) free.push_back(tile);
    std::ranges::sort(free, {}, [wanted](rt::Point tile) { return std::hypot(tile.x - wanted.x, tile.y - wanted.y); });

    using Faults = std::tuple<int, bool, bool>; // the worst ones first
    constexpr Faults NONE{0, false, false};
    std::optional<Faults> fewest;
    // Stays the answer when the list is empty.
    rt::Point best = wanted;
    for (const rt::Point tile : free) {
        const View view(room, building, tile);
        const Faults faults{view.overlaps(), !view.isOnScreen(), view.hidesFace()};
        // Equal faults don't replace the best, and the nearest tiles come first, so a tie goes to
        // the nearer one. (0, true, true) still beats (1, false, false), as the overlaps are
        // compared first.
        if (fewest && faults >= *fewest) continue;
        fewest = faults;
        best = tile;
        if (faults == NONE) break;
    }
    return best;
}

} // namespace game
