/*
 * Turns the server's orders into new objects on free tiles, and puts back those that the server
 * already knows. Buildings, known objects and new growth all enter one collision map, which lives
 * from newRoom until the room is left. An order goes through grow, which shares the count among
 * the kinds of a type, and growKind, which gathers free places and picks among them at random.
 * What was planted is collected in one Growth and sent to the server at the end. Buildings and
 * objects have to be entered before an order arrives, or things could grow on top of them.
 */
#include "game/Components/RoomManagementComp/Objects/DepletablesManager.h"

#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Backend/Rooms/Events/DepletableCreateOrderEvent.h"
#include "game/Backend/Rooms/Events/InteractiveObjectEvent.h"
#include "game/Backend/Rooms/Events/PrivateRoomObjectEvent.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/BackendInterfaces/IErrorManager.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/BackendInterfaces/IRoomsManager.h"
#include "game/Components/RoomManagementComp/Objects/InteractiveObject.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"

#include <algorithm>
#include <cmath>

namespace game {
namespace {

struct Size {
    int width, length;
};

// In tiles.
Size sizeOf(const std::string& visualType, const std::string& dir)
{
    const rt::Point size = QWBackend::items()->getItemDimensions(visualType, dir);
    // Fractions are cut off, and each side is at least one tile, so that even something with a
    // size of 0 takes up ground.
    return {std::max(1, static_cast<int>(size.x)), std::max(1, static_cast<int>(size.y))};
}

int randomBelow(int limit) { return static_cast<int>(rt::runtime().randomNumber() * limit); }

std::string newId()
{
    constexpr int LIMIT = 1'000'000;
    // Two random numbers around the time keep ids apart even when several are made within the same
    // tick of the clock.
    return "!DEP" + std::to_string(randomBelow(LIMIT)) + "T" +
           std::to_string(static_cast<long long>(rt::runtime().clock->now())) + "R" +
           std::to_string(randomBelow(LIMIT));
}

} // namespace

struct DepletablesManager::Growth {
    bool isFirst;                      // then every place has its own kind
    rt::Json made = rt::Json::array(); // for the server
};

void DepletablesManager::init()
{
    using Self = DepletablesManager;
    IRoomsManager& rooms = *QWBackend::rooms();
    rooms.addEventListener(RoomEvents::NEW_PRIVATE_ROOM_OBJECT, this, &Self::onBuilding);
    rooms.addEventListener(RoomEvents::NEW_CREATE_DEPLETABLE_ORDER, this, &Self::onOrder);
    rooms.addEventListener(RoomEvents::NEW_INTERACTIVE_OBJECT, this, &Self::onKnownObject);
    GlobalEvents::addEventListener(RoomEvent::LEAVE_ROOM, this, &Self::onLeaveRoom);
}

void DepletablesManager::occupy(const std::string& visualType, const std::string& dir, int x, int y)
{
    const Size size = sizeOf(visualType, dir);
    mCollisionMap->OccupySpace(x, y, size.width, size.length);
}

void DepletablesManager::notifyInteractiveObjectCreation(const DynamicPlacementObjectDesc& desc)
{
    // Needs a map, so newRoom has to come before the first call.
    occupy(desc.visualType, desc.dir, desc.x, desc.y);
}

void DepletablesManager::onBuilding(PrivateRoomObjectEvent& event)
{
    if (!mCollisionMap) return;
    const VisualExtraData place = VisualExtraData::createFromString(event.object().visualExtraData());
    occupy(event.object().type(), place.dir, place.x, place.y);
}

void DepletablesManager::onKnownObject(rooms::InteractiveObjectEvent& event)
{
    const InteractiveObjectData& record = event.object();
    const auto kinds = QWBackend::rooms()->getDpeletableDefinitionArray(record.type);
    // A type without definitions isn't a depletable and is left alone. If there are several, that
    // is reported, but the first is used all the same.
    if (!mCollisionMap || kinds.empty()) return;
    if (kinds.size() > 1) QWBackend::error()->reportError("ERROR", "Error in depletables descriptions " + record.type);

    // The place comes from the record itself or, when it carries none, from what the room data
    // knows under the same id. With neither, the object is not shown.
    VisualExtraData at;
    if (!record.visualExtraData.empty())
        at = VisualExtraData::createFromString(record.visualExtraData);
    else if (const auto known = mRoom.currentRoomData()->getObjectById(record.id))
        at = known->asVisualExtraData();
    else
        return;
    const auto desc = place(*kinds.front(), record.id, at.x, at.y, at.dir);
    // The event that announced the object is applied to it once more after loading, because the
    // object didn't exist when the event was sent.
    if (const auto object = std::dynamic_pointer_cast<InteractiveObject>(mRoom.loadObject(desc)))
        object->applyEvent(event);
}

std::shared_ptr<InteractiveObjectDesc> DepletablesManager::place(const InteractiveObjectDesc& kind,
                                                                 const std::string& id, int x, int y,
                                                                 const std::string& dir)
{
    // A new description is built from the kind's data, since one kind serves many objects and must
    // keep its own values.
    auto desc = std::make_shared<InteractiveObjectDesc>(RoomDisplayManager::currentRoom(), kind.defaultDataNode());
    desc->id = id;
    desc->x = x;
    desc->y = y;
    desc->dir = dir;
    desc->depletable = 1;
    // Taken at once, so that the next search for a place, even within the same order, already sees
    // it.
    occupy(desc->visualType, dir, x, y);
    mRoom.currentRoomData()->setObjectById(id, desc);
    return desc;
}

void DepletablesManager::onOrder(DepletableCreateOrderEvent& event)
{
    if (!mCollisionMap) return;
    const rt::Json& order = event.order();
    // A missing or non-boolean firstOrder counts as false.
    Growth growth{order["firstOrder"].isBool() && order["firstOrder"].asBool()};
    for (const auto& [createType, count] : order["orders"].members())
        grow(createType, BaseJsonContainer::toInt(count), growth);
    // When nothing found a place, the server isn't told anything.
    if (growth.made.size() > 0)
        QWBackend::rooms()->setDepletablesCreationData(QWBackend::authentication()->getUsername(),
                                                       RoomDisplayManager::currentRoom(), growth.made,
                                                       order["roomGrow"].asBool());
}

// Every kind of the type gets about the same share.
void DepletablesManager::grow(const std::string& createType, int count, Growth& growth)
{
    auto kinds = QWBackend::rooms()->getDpeletableDefinitionArray(createType);
    // The first kinds in the list get the full share and the last may get less or nothing, so the
    // order is left to chance.
    std::ranges::shuffle(kinds, rt::runtime().random);
    // Rounded up so that nothing of the count is lost: 10 among 3 kinds gives a share of 4, handed
    // out as 4, 4 and 2. With 2 among 3 it is 1, 1 and 0. The test for empty avoids a division by
    // zero.
    const int share = kinds.empty() ? 0 : static_cast<int>(std::ceil(double(count) / double(kinds.size())));
    for (const InteractiveObjectDesc* kind : kinds) {
        const int given = std::min(share, count);
        count -= given;
        if (given > 0) growKind(createType, *kind, given, growth);
    }
}

void DepletablesManager::growKind(const std::string& createType, const InteractiveObjectDesc& kind, int count,
                                  Growth& growth)
{
    // An object of the room, never seen, knows the places.
    const auto spawner = mRoom.currentRoomData()->getInteractiveObjectDesc(createType);
    if (!spawner) return;
    struct Candidate {
        int x, y;
        const InteractiveObjectDesc* kind;
    };
    std::vector<Candidate> candidates;
    for (const DepletablePointAndCreateType& location : spawner->depletableLocations) {
        // In a first order the place decides what grows there, and the kind passed in is not used;
        // a place whose own type has no definitions is skipped.
        const InteractiveObjectDesc* here = &kind;
        if (growth.isFirst) {
            const auto own = QWBackend::rooms()->getDpeletableDefinitionArray(location.createType);
            if (own.empty()) continue;
            here = own.front();
        }
        const Size size = sizeOf(here->visualType, here->dir);
        // The size depends on the kind, so it is checked per place. Marking each accepted area
        // keeps candidates from overlapping one another: of two that do, the earlier in the list
        // wins.
        if (!mCollisionMap->checkFreeSpace(location.x, location.y, size.width, size.length, mCurrentCreationIndex))
            continue;
        mCollisionMap->TempMarkSpace(location.x, location.y, size.width, size.length, mCurrentCreationIndex);
        candidates.push_back({location.x, location.y, here});
    }
    // Ends early when the places run out, so fewer than ordered may grow.
    for (; count > 0 && !candidates.empty(); --count) {
        const auto chosen = candidates.begin() + randomBelow(static_cast<int>(candidates.size()));
        const auto desc = place(*chosen->kind, newId(), chosen->x, chosen->y, chosen->kind->dir);
        mRoom.loadObject(desc);
        // The type is the id of the kind that was planted, while depletable_cat is the type that
        // was ordered; in a first order the two may belong to different places.
        growth.made.push(rt::Json::object({{"id", desc->id},
                                           {"x", desc->x},
                                           {"y", desc->y},
                                           {"dir", desc->dir},
                                           {"type", chosen->kind->id},
                                           {"depletable_cat", createType}}));
        // Must come last, as it invalidates the iterator that the lines above still read.
        candidates.erase(chosen);
    }
    // Makes this pass's marks void: candidates that weren't chosen are open to the next kind,
    // while planted ones stay occupied.
    ++mCurrentCreationIndex;
}

} // namespace game
