/*
 * Loads the definitions of rooms and depletables, sends requests about rooms to the server and
 * keeps what is known of open cells and buildings. Requests return without a result; replies come
 * in through the handle_ methods, which update the same maps and sets. What the player does
 * himself is noted at once, ahead of the server's word. mLastRoomRequest, mAwaitedNews and
 * mPutAway then let the handlers turn down answers that events have overtaken. Rooms and
 * definitions can be looked up only after onInitManager() has run.
 */
#include "game/Backend/Rooms/RoomsManager.h"

#include "content/Rooms.h"
#include "game/Backend/Authentication/AuthenticationManager.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/ContentLoader/ContentLoaderManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/Error/ErrorManager.h"
#include "game/Backend/Inventory/InventoryManager.h"
#include "game/Backend/PHPLayer.h"
#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Backend/Rooms/Events/GloomAreaExplorationEvent.h"
#include "game/Backend/Rooms/Events/RoomEvents.h"
#include "game/Backend/Rooms/PHP/WorldObjectsPHP.h"
#include "runtime/data/Xml.h"

#include <algorithm>

namespace game {

RoomsManager::RoomsManager() = default;
RoomsManager::~RoomsManager() = default;

void RoomsManager::onInitManager()
{
    // Only the XML element is noted here; getRoomData() makes the object later. If readFile()
    // fails, its null node has no children and no room is added. Of two rooms with the same name
    // the later one counts.
    for (const pugi::xml_node room : readFile("rooms/rooms.xml").children("room"))
        mRooms[room.attribute("name").value()].element = room;
    readDepletables(readFile("rooms/depletables.xml"));
    for (const rt::Json& name : Core::contentLoader()->getJsonFileContent("rooms/mapRooms.json")["MapRooms"].items())
        mMapRooms.push_back(name.asText());
}

pugi::xml_node RoomsManager::readFile(const char* path)
{
    const std::string* text = Core::contentLoader()->getFileContent(path);
    if (!text) return {};
    try {
        // A broken file throws while it is parsed, before anything is added to mFiles. A good one
        // has to stay there, as pugixml nodes are only handles into their document.
        return mFiles.emplace_back(rt::parseXml(*text, path))->document_element();
    } catch (const std::exception& error) {
        Core::error()->reportError(ErrorManager::SEVERITY_ERROR, error.what());
        return {};
    }
}

// Files each definition under its id and, if it has one, its category. With "oak" and "elm" both
// of category "tree", the key "tree" finds the two in file order and "oak" finds one.
void RoomsManager::readDepletables(pugi::xml_node list)
{
    for (const pugi::xml_node element : list.children("object")) {
        // The plain pointer stays good while mDepletables grows, since only the unique_ptrs move.
        auto* definition = mDepletables.emplace_back(std::make_unique<InteractiveObjectDesc>("", element)).get();
        std::vector<InteractiveObjectDesc*>& ofId = mDepletablesByKey[definition->id];
        // A repeated id is reported but still added, so looking it up gives both definitions.
        if (!ofId.empty()) Core::error()->reportError("ERROR", "Duplicate depletable definition " + definition->id);
        ofId.push_back(definition);
        if (!definition->depletable_cat.empty()) mDepletablesByKey[definition->depletable_cat].push_back(definition);
    }
}

// Returns a copy of the list, empty for an unknown key; the definitions themselves still belong to
// the manager.
std::vector<InteractiveObjectDesc*> RoomsManager::getDpeletableDefinitionArray(const std::string& key) const
{
    const auto found = mDepletablesByKey.find(key);
    return found == mDepletablesByKey.end() ? std::vector<InteractiveObjectDesc*>() : found->second;
}

// Null for a name that isn't in the rooms file. Later calls return the same object, so what
// callers change in it lasts.
RoomData* RoomsManager::getRoomData(const std::string& roomName)
{
    const auto found = mRooms.find(roomName);
    if (found == mRooms.end()) return nullptr;
    Room& room = found->second;
    if (!room.data) {
        room.data = std::make_unique<RoomData>(room.element);
        room.data->setAvailable(true);
    }
    return room.data.get();
}

void RoomsManager::requestHideoutObjects(const std::string& userName, const std::string& roomName)
{
    PHPLayer::fetchUrl(WorldObjectsPHP::buildGetHideoutObjectsUrl(userName, roomName));
}

void RoomsManager::requestRoomInteractiveObjects(const std::string& userName, const std::string& roomName)
{
    PHPLayer::fetchUrl(WorldObjectsPHP::buildGetInteractiveObjectsUrl(userName, roomName));
}

void RoomsManager::requestPrivateRoomObjects(const std::string& userName, const std::string& roomName, bool inTutorial)
{
    PHPLayer::fetchUrl(WorldObjectsPHP::buildGetPrivateRoomObjectsUrl(userName, roomName, inTutorial));
}

JoinRoomRequest RoomsManager::requestAllRoomData(const std::string& userName, const std::string& roomName)
{
    const JoinRoomRequest request(userName, roomName);
    // Set even when no new command goes out, because handle_getRoomData compares answers with it.
    // If the player asks for A, B and A again before any answer, only two commands are sent; A's
    // answer is passed on and B's is dropped.
    mLastRoomRequest = request;
    // An answer under way will do for a room that the player comes back to. With two, everything would grow twice.
    if (std::ranges::find(mAwaitedRooms, request) != mAwaitedRooms.end()) return request;
    mAwaitedRooms.push_back(request);
    PHPLayer::fetchUrl(WorldObjectsPHP::buildGetAllRoomData(userName, roomName));
    return request;
}

void RoomsManager::requestUpdateObject(const std::string& roomName, const std::string& objectId)
{
    // handle_getRoomObject ignores buildings that aren't in this set. Asking twice for the same
    // one leaves a single entry, so the first answer counts and the second is ignored.
    mAwaitedNews.insert(objectId);
    PHPLayer::fetchUrl(WorldObjectsPHP::buildGetRoomObject(Core::authentication()->getUsername(), roomName, objectId));
}

void RoomsManager::setDepletablesCreationData(const std::string& userName, const std::string& roomName,
                                              const rt::Json& entries, bool roomGrow)
{
    constexpr std::size_t MOST_IN_AN_ADDRESS = 15;
    const std::vector<rt::Json>& all = entries.items();
    // With GET the entries travel in the address, so they are split: 32 of them go out as 15, 15
    // and 2. Otherwise one command takes all. For an empty list the batch may be 0, but then the
    // loop doesn't start.
    const std::size_t batch = Core::configuration()->defaultRequestMethod() == "GET" ? MOST_IN_AN_ADDRESS : all.size();
    for (std::size_t start = 0; start < all.size(); start += batch) {
        const auto first = all.begin() + static_cast<std::ptrdiff_t>(start);
        const auto count = static_cast<std::ptrdiff_t>(std::min(batch, all.size() - start));
        PHPLayer::fetchUrl(WorldObjectsPHP::buildSetDepletablesCreationDataUrl(
            userName, roomName, rt::Json::array({first, first + count}), roomGrow));
    }
}

void RoomsManager::requestUncoverGloomedCell(const std::string& userName, const std::string& roomName,
                                             const std::string& cellId)
{
    {
        // What quests make of it travels along.
        const Transaction transaction;
        // Noted before the event is dispatched, so its listeners already get true from
        // wasCellCleared(). isCellOpen() doesn't change here, as it goes by the server's lists.
        if (roomName == content::SAFEHOUSE) mClearedCells.insert(cellId);
        PHPLayer::fetchUrl(WorldObjectsPHP::buildRequestUncoverGloomedCellUrl(userName, roomName, cellId));
        dispatchEvent(GloomAreaExplorationEvent(roomName, cellId));
    }
    // The price is taken off the player's inventory right away, without waiting for the server. A
    // room without data costs nothing.
    const RoomData* room = getRoomData(roomName);
    if (!room) return;
    // mOwnOpenCells doesn't have the new cell yet, so a cell doesn't count towards its own price.
    for (const ExpansionCost& line : room->getExpansionCostsForCell(cellId))
        Core::inventory()->removeFromItem(line.itemId, line.priceAfter(cellsBought(*room)));
}

// Cells that the room's own data lists as open aren't bought: 7 open now, 4 of them in the data,
// make 3. The sizes become int before the subtraction, since unsigned numbers would wrap around
// instead of going below 0 for std::max to catch.
int RoomsManager::cellsBought(const RoomData& room) const
{
    const auto open = mOwnOpenCells.find(room.roomName());
    if (open == mOwnOpenCells.end()) return 0;
    return std::max(0, static_cast<int>(open->second.size()) - static_cast<int>(room.openCells().size()));
}

// Asks about the safehouse whichever room the player is in, and is false until a list for it has
// come.
bool RoomsManager::isCellOpen(const std::string& cellId) const
{
    const auto open = mOwnOpenCells.find(content::SAFEHOUSE);
    return open != mOwnOpenCells.end() && open->second.contains(cellId);
}

// Null means that nothing has been noted for this user, while an empty map means that no buildings
// are left. The pointer leads into the manager's own map, so what it shows changes with later
// replies.
const RoomsManager::PrivateRoomObjects*
RoomsManager::getPrivateRoomObjectsHASHByUsername(const std::string& userName) const
{
    const auto found = mPrivateRoomObjects.find(userName);
    return found == mPrivateRoomObjects.end() ? nullptr : &found->second;
}

bool RoomsManager::isOwn(const PrivateRoomObjectData& building) const
{
    return building.username() == Core::authentication()->getUsername();
}

void RoomsManager::notePrivateRoomObject(const std::string& objectId, const std::string& type, int level)
{
    const std::string& owner = Core::authentication()->getUsername();
    // Without this, keep() would turn down the server's news of a building that was put away and
    // now stands again.
    mPutAway.erase(objectId);
    // Replaces any entry with the same id. It has just these four fields until the server's data
    // takes its place through keep().
    mPrivateRoomObjects[owner].insert_or_assign(
        objectId, PrivateRoomObjectData(rt::Json::object(
                      {{"username", owner}, {"id", objectId}, {"type", type}, {"currentLevel", level}})));
    dispatchEvent(rt::Event(RoomEvents::OWN_BUILDINGS_CHANGED));
}

void RoomsManager::forgetPrivateRoomObject(const std::string& objectId)
{
    // Makes keep() turn down replies that still show the building in its place. The id stays until
    // the building is noted again or a complete room reply with a valid list of buildings clears
    // the set.
    mPutAway.insert(objectId);
    mPrivateRoomObjects[Core::authentication()->getUsername()].erase(objectId);
    dispatchEvent(rt::Event(RoomEvents::OWN_BUILDINGS_CHANGED));
}

} // namespace game
