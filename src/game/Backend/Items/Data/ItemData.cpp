/*
 * Reads what all items share from their content entry. Price and requirements are unpacked into
 * maps at construction, while other values are looked up in mData when asked for.
 */
#include "game/Backend/Items/Data/ItemData.h"

namespace game {
namespace {

constexpr int NO_ROOM_CAP = 9'999'999;

ItemData::Counts countsById(const rt::Json& data)
{
    ItemData::Counts counts;
    // If an id occurs twice, the later entry wins.
    for (ItemCount& count : ItemCount::createItemCountVectorFromObject(data))
        counts.insert_or_assign(count.itemId(), std::move(count));
    return counts;
}

} // namespace

ItemData::ItemData(std::string itemId, rt::Json data)
    : BaseJsonContainer(std::move(data)),
      mIsInventoryItem(getDataBoolean("isInventoryItem")),
      mPrice(countsById(mData["price"])),
      mItemId(std::move(itemId)),
      mRequirements(countsById(mData["requirements"]))
{
}

const std::string& ItemData::swfName() const
{
    const std::string& name = getDataString("swf");
    return name.empty() ? mItemId : name;
}

int ItemData::getRoomCap(int level) const
{
    const rt::Json& caps = getDataArray("roomCaps");
    // Level 1 reads the first cap. With caps 2 and 4, level 3 is past the end and gets
    // NO_ROOM_CAP; so does level 0, whose index wraps to a huge number.
    const auto index = static_cast<std::size_t>(level - 1);
    return index < caps.size() ? toInt(caps.at(index)) : NO_ROOM_CAP;
}

bool ItemData::flagOr(std::string_view key, bool fallback) const
{
    const rt::Json& value = mData[key];
    return value.isNull() ? fallback : toBoolean(value);
}

} // namespace game
