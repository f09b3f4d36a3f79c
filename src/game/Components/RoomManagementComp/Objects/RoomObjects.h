#pragma once

#include "game/Renderer/TileBasedRoomDisplay/DynamicPlacementObject.h"
#include "game/Renderer/TileBasedRoomDisplay/TileBasedRoomDisplay.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace game {

class CharacterView;
class TileMap;

// All that stands in the room on the screen: found by its id, kept in the order in which it is
// drawn, and in the way on the tiles that it covers.
class RoomObjects {
public:
    using Object = std::shared_ptr<DynamicPlacementObject>;
    using Table = std::map<std::string, Object>;

    void newRoom(std::shared_ptr<TileMap> floor, std::shared_ptr<rt::Sprite> layer);
    void clear(); // ends all but the player's character, who goes on to the next room

    // --- also while their art is on its way
    // By id, else any one of this visual type; null when there is none.
    Object find(const std::string& id) const;
    std::vector<Object> ofType(const std::string& visualType) const;
    const Table& all() const { return mById; }

    // Puts the object on its tile and fetches its art. `onLoaded` decides what becomes of it.
    void load(const Object& object, const std::shared_ptr<DynamicPlacementObjectDesc>& desc,
              DynamicPlacementObject::LoadComplete onLoaded);
    void moveTo(DynamicPlacementObject& object, rt::Point tile) const;
    void add(const Object& object);                   // to be drawn from the next frame on
    void place(DynamicPlacementObject& object) const; // from here on it blocks its tiles, if it is one that does
    void markTiles(const DynamicPlacementObject& object, bool walkable) const;
    void rename(DynamicPlacementObject& object, const std::string& newId);
    void remove(const Object& object);  // for good
    void discard(const Object& object); // one that never stood on the floor

    // For this frame, back to front. `held` by the player: null for none.
    std::span<IHWRenderable* const> inOrder(TileBasedRoomDisplay& display, const Object& held = nullptr) const;

private:
    void takeOut(const Object& object);

    std::shared_ptr<TileMap> mFloor;
    std::shared_ptr<rt::Sprite> mLayer;
    Table mById;
    // What is drawn: characters, what stands above the floor, and everything else.
    TileBasedRoomDisplay::Objects mAvatars, mHeightsObjects, mFloorObjects;
};

} // namespace game
