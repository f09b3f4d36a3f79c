#pragma once

#include "game/Renderer/TileBasedRoomDisplay/DynamicPlacementObjectBase.h"

#include <memory>
#include <span>
#include <vector>

namespace game {

class TileMap;

// The objects of the room on screen, back to front: the children of the objects layer, which
// taps go through from the front, and the renderer's list always have the same order.
class TileBasedRoomDisplay {
public:
    using Objects = std::vector<std::shared_ptr<DynamicPlacementObjectBase>>;

    explicit TileBasedRoomDisplay(std::shared_ptr<TileMap> tileMap);

    // In this order, with the room's clip loaded.
    void setBackground(const rt::Sprite& roomClip);
    void setObjectsLayer(std::shared_ptr<rt::Sprite> layer);
    void buildRoom();

    // Where the tile map's world begins in the room.
    const std::shared_ptr<rt::DisplayObject>& tileMapLocator() const { return mTileMapLocator; }

    // The order for this frame. Sorts everything when the objects have changed; else only puts
    // one object in its place: the one being dragged, or else the first character's view.
    std::span<IHWRenderable* const> zSortWorldObjects(const std::shared_ptr<DynamicPlacementObjectBase>& priorityObject,
                                                      const Objects& avatars, const Objects& heights,
                                                      const Objects& floors);

    void terminate(); // before the next room's display is made

    // Shows a tile's numbers at its place.
    void addDebugText(int i, int j, double x, double y);

private:
    bool moveToPlace(const DynamicPlacementObjectBase& object); // false when it isn't among them

    std::shared_ptr<rt::DisplayObject> mTileMapLocator;
    std::shared_ptr<TileMap> mTileMap;
    std::shared_ptr<rt::Sprite> mObjectsLayer;
    Objects mOrder;
    std::vector<IHWRenderable*> mObjectsLayerStage3D; // the same for the renderer
};

} // namespace game
