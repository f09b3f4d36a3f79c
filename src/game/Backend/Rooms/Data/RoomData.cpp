/*
 * Builds a room from its XML element and answers lookups in it. The constructor reads the
 * attributes first, then the objects, then the prices of the gloom cells. Objects are filed by id,
 * and depletables a second time by type, with both tables sharing one description. A lookup that
 * finds nothing gives null or an empty list, so callers need not ask beforehand whether an id
 * exists.
 */
#include "game/Backend/Rooms/Data/RoomData.h"

#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/Backend/Rooms/Data/RoomEnums.h"
#include "game/utils/XmlValues.h"

#include <algorithm>

namespace game {
namespace {

std::vector<std::string> awaitedObjects(pugi::xml_attribute list)
{
    std::vector<std::string> ids = rt::split(list.value(), ";");
    std::erase(ids, ""); // nothing would ever answer to it
    return ids;
}

// Each line is one item to pay, in the file's order. With basePrice 100 and costFactor 0.25,
// ExpansionCost asks 175 after 3 bought cells.
std::vector<ExpansionCost> cellPrice(pugi::xml_node cell)
{
    std::vector<ExpansionCost> lines;
    for (const pugi::xml_node cost : cell.children("cost"))
        lines.push_back({cost.attribute("itemId").value(), xml::toUnsigned(cost.attribute("basePrice")),
                         xml::toNumber(cost.attribute("costFactor"))});
    return lines;
}

} // namespace

RoomData::RoomData(const pugi::xml_node& element)
    : mRoomName(element.attribute("name").value()),
      mRoomType(element.attribute("type").value()),
      mDisplayName(element.attribute("displayName").value()),
      mDisplayLocation(element.attribute("displayLocation").value()),
      mDependsQuest(element.attribute("dependsQuest").value()),
      mDescription(element.attribute("description").value()),
      mVisualType(element.attribute("visualType").value()),
      mMinLevel(xml::toUnsigned(element.attribute("minLevel"))),
      mRoomWidth(xml::toUnsigned(element.attribute("width"))),
      mRoomLength(xml::toUnsigned(element.attribute("length"))),
      mCellSize(xml::toUnsigned(element.attribute("cellSize"))),
      mPixelHeight(xml::toUnsigned(element.attribute("pixelHeight"))),
      mPixelWidth(xml::toUnsigned(element.attribute("pixelWidth"))),
      mResetTime(xml::toInt(element.attribute("resetTime")) * InteractiveObjectDesc::SECONDS_PER_HOUR),
      mAvatarStartPosTile{static_cast<double>(xml::toInt(element.attribute("startPosX"))),
                          static_cast<double>(xml::toInt(element.attribute("startPosY")))},
      mOpenCells(rt::split(element.attribute("openCells").value(), ",")),
      mAwaitedObjects(awaitedObjects(element.attribute("validateItemsLoadedList")))
{
    // Rooms without art of their own name are shown with the art named after the room.
    if (mVisualType.empty()) mVisualType = mRoomName;
    // Needs mRoomName and mAwaitedObjects, which the initializers have filled by now.
    readObjects(element);
    // A cell id that appears twice keeps the prices of its last element.
    for (const pugi::xml_node costs : element.children("expansionCosts"))
        for (const pugi::xml_node cell : costs.children("cell"))
            mExpansionCosts[cell.attribute("id").value()] = cellPrice(cell);
}

void RoomData::readObjects(const pugi::xml_node& element)
{
    for (const pugi::xml_node group : element.children("interactiveObjects"))
        for (const pugi::xml_node object : group.children("object")) {
            const auto description = std::make_shared<InteractiveObjectDesc>(mRoomName, object);
            // Set from the room's list, not from the object's element, which is why a reset of the
            // description has to carry it over.
            description->requiredForRoom = std::ranges::find(mAwaitedObjects, description->id) != mAwaitedObjects.end();
            // A later object with the same id replaces the earlier one here.
            mObjects[description->id] = description;
            // Keyed by type, the definition's key, as copies made at run time have ids of their
            // own. Of two with one type, the last stays.
            if (description->depletable != 0) mDepletables[description->type] = description;
        }
}

bool RoomData::bossRoom() const { return mRoomType == RoomEnums::ROOM_TYPE_BOSS; }

std::shared_ptr<DynamicPlacementObjectDesc> RoomData::getObjectById(const std::string& id) const
{
    const auto found = mObjects.find(id);
    return found == mObjects.end() ? nullptr : found->second;
}

// The cast gives null both for an unknown id and for a description of another class.
std::shared_ptr<InteractiveObjectDesc> RoomData::getInteractiveObjectDesc(const std::string& id) const
{
    return std::dynamic_pointer_cast<InteractiveObjectDesc>(getObjectById(id));
}

// Adds or replaces in the table by id; the depletables keep the definition they were given at the
// start.
void RoomData::setObjectById(const std::string& id, std::shared_ptr<DynamicPlacementObjectDesc> description)
{
    mObjects[id] = std::move(description);
}

const std::vector<ExpansionCost>& RoomData::getExpansionCostsForCell(const std::string& cellId) const
{
    // The result is a reference, so the empty list must outlive the call.
    static const std::vector<ExpansionCost> none;
    const auto found = mExpansionCosts.find(cellId);
    return found == mExpansionCosts.end() ? none : found->second;
}

} // namespace game
