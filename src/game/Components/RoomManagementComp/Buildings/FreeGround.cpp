#include "game/Components/RoomManagementComp/Buildings/FreeGround.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomObject.h"
#include "game/Components/RoomManagementComp/Fog/GloomManager.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Renderer/HWPanel.h"
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"
#include "game/utils/FreeScreen.h"

#include <algorithm>
#include <cmath>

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
        : mRoom(room), mBuilding(building), mTile(tile), mPicture(building.drawnArea())
    {
        const rt::Point place = room.getWorldRoomPoint(tile);
        mPicture.x += place.x - building.x();
        mPicture.y += place.y - building.y();
    }

    bool isOnScreen() const
    {
        const rt::Rect screen = freeScreen();
        return screen.contains(onStage({mPicture.x, mPicture.y - menuHeight()})) &&
               screen.contains(onStage({mPicture.x + mPicture.width, mPicture.y + mPicture.height}));
    }

    // Neither is it set down on somebody's feet.
    bool isCovered() const
    {
        return std::ranges::any_of(mRoom.getCurrentRoomObjects(), [this](const auto& entry) {
            const DynamicPlacementObject& other = *entry.second;
            return &other != &mBuilding && (other.isCharacter() || !isBehind(other)) && covers(other);
        });
    }

    // By the menu above it.
    bool hidesFace() const
    {
        const double width = menuWidth(), height = menuHeight();
        const rt::Rect menu{mPicture.x + (mPicture.width - width) / 2, mPicture.y - height, width, height};
        return std::ranges::any_of(mRoom.getCurrentRoomObjects(), [&menu](const auto& entry) {
            const DynamicPlacementObject& person = *entry.second;
            if (!person.isCharacter() && !person.isCharacterView()) return false;
            const double head = CharacterView::headHeight(), breadth = CharacterView::charWidth();
            return menu.intersects({person.x() - breadth / 2, person.y() - head, breadth, head / 2});
        });
    }

private:
    rt::Point onStage(rt::Point world) const { return mRoom.roomTopLayer()->localToGlobal(world); }

    bool isBehind(const DynamicPlacementObject& other) const
    {
        const rt::Point tile = other.isCharacter() ? mRoom.tileMap()->worldPointToTile(other.x(), other.y())
                                                   : other.tilePoint().value_or(rt::Point{});
        return depth(tile, other) <= depth(mTile, mBuilding);
    }
    static double depth(rt::Point tile, const DynamicPlacementObject& object) // of its middle
    {
        return tile.x + tile.y + (object.numWidthTiles() + object.numLengthTiles()) / 2.0;
    }

    static rt::Rect areaOf(const DynamicPlacementObject& object)
    {
        if (!object.isCharacterView()) return object.drawnArea();
        const double width = CharacterView::charWidth(), height = CharacterView::charHeight();
        return {object.x() - width / 2, object.y() - height, width, height};
    }

    bool covers(const DynamicPlacementObject& other) const
    {
        const auto* thing = dynamic_cast<const BaseRoomObject*>(&other);
        for (const double across : {0.2, 0.5, 0.8})
            for (const double down : {0.2, 0.5, 0.8}) {
                const rt::Point point{mPicture.x + mPicture.width * across, mPicture.y + mPicture.height * down};
                if (!areaOf(other).contains(point)) continue;
                const rt::Point stage = onStage(point);
                if (!thing || thing->hitTestPixelPerfect(stage.x, stage.y)) return true;
            }
        return false;
    }

    const RoomDisplayManager& mRoom;
    const PrivateRoomObject& mBuilding;
    rt::Point mTile;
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
    if (free.empty()) return wanted;
    std::ranges::sort(free, {}, [wanted](rt::Point tile) { return std::hypot(tile.x - wanted.x, tile.y - wanted.y); });

    const auto isClear = [&](rt::Point tile) { return !View(room, building, tile).isCovered(); };
    const auto isSeen = [&](rt::Point tile) { return View(room, building, tile).isOnScreen() && isClear(tile); };
    const auto isBest = [&](rt::Point tile) { return !View(room, building, tile).hidesFace() && isSeen(tile); };
    auto best = std::ranges::find_if(free, isBest);
    if (best == free.end()) best = std::ranges::find_if(free, isSeen);
    if (best == free.end()) best = std::ranges::find_if(free, isClear);
    return best == free.end() ? free.front() : *best;
}

} // namespace game
