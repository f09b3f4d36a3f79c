/*
 * Keeps a room's objects in two ways at once: a table by id, which holds an object from the start
 * of its loading, and three draw lists, which it joins through add(). newRoom() has to supply the
 * floor first, as moving an object and marking its tiles both go through it. Whatever changes the
 * draw lists also resets the shared sorted flag. An object leaves by remove(), which frees its
 * tiles and tells listeners, or by discard(), which does neither.
 */
#include "game/Components/RoomManagementComp/Objects/RoomObjects.h"

#include "game/Backend/Rooms/Data/DynamicPlacementObjectDesc.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Components/RoomManagementComp/Events/RoomObjectRemovedEvent.h"
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"
#include "game/utils/GlobalEvents.h"

#include <algorithm>
#include <utility>

namespace game {
namespace {

constexpr double CHARACTER_OFFSET = 21; // from a tile's corner into its middle

} // namespace

void RoomObjects::newRoom(std::shared_ptr<TileMap> floor, std::shared_ptr<rt::Sprite> layer)
{
    mFloor = std::move(floor);
    mLayer = std::move(layer);
}

void RoomObjects::clear()
{
    // The table is emptied before the first terminate(), so a call back into this class meanwhile
    // can't upset the loop. The player's character leaves the table too, but isn't ended.
    for (const auto& [id, object] : std::exchange(mById, {}))
        if (id != CharacterView::LOCAL_PLAYER_ID) object->terminate();
    for (auto* list : {&mAvatars, &mHeightsObjects, &mFloorObjects}) list->clear();
    DynamicPlacementObjectBase::sorted = false;
}

// --- finding

RoomObjects::Object RoomObjects::find(const std::string& id) const
{
    if (const auto found = mById.find(id); found != mById.end()) return found->second;
    const auto sameType = ofType(id);
    if (sameType.empty()) return nullptr;
    // What waits under the gloom is nobody's yet.
    const auto open = std::ranges::find_if(sameType, [](const Object& one) { return !one->objectUnderGloom(); });
    // With all of them under the gloom, the first by id has to do.
    return open == sameType.end() ? sameType.front() : *open;
}

std::vector<RoomObjects::Object> RoomObjects::ofType(const std::string& visualType) const
{
    std::vector<Object> found;
    for (const auto& [id, object] : mById)
        if (object->description() && object->visualType() == visualType) found.push_back(object);
    return found;
}

// --- coming and going

void RoomObjects::load(const Object& object, const std::shared_ptr<DynamicPlacementObjectDesc>& desc,
                       DynamicPlacementObject::LoadComplete onLoaded)
{
    // Entered before init(), so that find() knows the object while its art loads and when onLoaded
    // runs.
    mById[object->id()] = object;
    moveTo(*object, {double(desc->x), double(desc->y)});
    // After moveTo(), which sets y anew.
    if (object->isCharacter()) object->setY(object->y() + CHARACTER_OFFSET);
    object->init(desc, std::move(onLoaded));
}

void RoomObjects::moveTo(DynamicPlacementObject& object, rt::Point tile) const
{
    const rt::Point place = mFloor->tileToWorldPoint(static_cast<int>(tile.x), static_cast<int>(tile.y));
    object.setTilePoint(tile);
    object.setPosition(place.x, place.y);
}

void RoomObjects::add(const Object& object)
{
    // Being a character counts before the level: one on level 1 still goes to mAvatars.
    auto& list = object->isCharacter() ? mAvatars : object->tileLevel() > 0 ? mHeightsObjects : mFloorObjects;
    list.push_back(object);
    mById[object->id()] = object;
    DynamicPlacementObjectBase::sorted = false;
}

void RoomObjects::place(DynamicPlacementObject& object) const
{
    object.objectPlaced();
    // Something that isn't collidable marks its tiles walkable instead.
    markTiles(object, !object.collidable());
}

void RoomObjects::markTiles(const DynamicPlacementObject& object, bool walkable) const
{
    if (object.tilePoint())
        mFloor->markWalkable(*object.tilePoint(), object.numWidthTiles(), object.numLengthTiles(), walkable);
}

void RoomObjects::rename(DynamicPlacementObject& object, const std::string& newId)
{
    // Must come before replaceId(), as the entry is still filed under the old id. An object that
    // isn't in the table just gets its new id.
    auto entry = mById.extract(object.id());
    object.replaceId(newId);
    if (entry.empty()) return;
    entry.key() = newId;
    mById.insert(std::move(entry));
}

void RoomObjects::remove(const Object& given)
{
    const Object object = given; // it may be the table's own
    markTiles(*object, true);
    takeOut(object);
    // Sent between the two steps: listeners no longer find the object in the table, but the one
    // they are handed hasn't been terminated yet.
    GlobalEvents::dispatchEvent(RoomObjectRemovedEvent(object));
    object->terminate();
}

void RoomObjects::discard(const Object& given)
{
    const Object object = given;
    // No tiles are freed here: the object never blocked them, and something else may.
    takeOut(object);
    object->terminate();
}

void RoomObjects::takeOut(const Object& object)
{
    for (auto* list : {&mAvatars, &mHeightsObjects, &mFloorObjects}) std::erase(*list, object);
    if (mLayer) mLayer->removeChild(object.get());
    mById.erase(object->id());
    DynamicPlacementObjectBase::sorted = false;
}

std::span<IHWRenderable* const> RoomObjects::inOrder(TileBasedRoomDisplay& display, const Object& held) const
{
    return display.zSortWorldObjects(held, mAvatars, mHeightsObjects, mFloorObjects);
}

} // namespace game
