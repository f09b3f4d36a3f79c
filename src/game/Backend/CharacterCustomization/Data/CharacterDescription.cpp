/*
 * Turns one gender's part of a look from JSON into a skin color and a list of worn items, lets
 * items be swapped, and writes it back as JSON. Lookups by type take the first match in the list,
 * so a second entry of the same type stays hidden until the first is removed. changeItem settles
 * the conflicts between types first and leaves the replacing or appending to setItem.
 */
#include "game/Backend/CharacterCustomization/Data/CharacterDescription.h"

#include "content/Rules.h"
#include "game/Enums/CharacterItemTypes.h"

#include <algorithm>

namespace game {

CharacterDescription::CharacterDescription(const rt::Json& description, std::string ofGender)
    : skinColor(description["skinColor"].asText()), gender(std::move(ofGender))
{
    for (const rt::Json& entry : description["itemList"].items()) mItemList.push_back(ItemDescription::fromJson(entry));
}

std::string CharacterDescription::getItemIdForType(const std::string& type) const
{
    const auto found = std::ranges::find(mItemList, type, &ItemDescription::itemType);
    return found == mItemList.end() ? "" : found->itemId;
}

std::vector<std::string> CharacterDescription::chosenItems() const
{
    // The tights are left out only beside a dress; worn without one, the same item counts as
    // chosen.
    const bool hasDress = !getItemIdForType(CharacterItemTypes::DRESS).empty();
    std::vector<std::string> chosen;
    for (const ItemDescription& item : mItemList)
        if (!hasDress || item.itemId != content::PANTS_UNDER_A_DRESS) chosen.push_back(item.itemId);
    return chosen;
}

void CharacterDescription::removeItem(const std::string& type)
{
    const auto found = std::ranges::find(mItemList, type, &ItemDescription::itemType);
    if (found != mItemList.end()) mItemList.erase(found);
}

void CharacterDescription::changeItem(const std::string& type, const std::string& id)
{
    if (id.empty()) return;
    // The tights overwrite whatever is worn under PANTS, which is how a dress takes trousers off.
    if (type == CharacterItemTypes::DRESS) setItem(CharacterItemTypes::PANTS, content::PANTS_UNDER_A_DRESS);
    // The tights need no removal: setItem below overwrites them, as they sit under PANTS too.
    if (type == CharacterItemTypes::PANTS) removeItem(CharacterItemTypes::DRESS);
    if (type == CharacterItemTypes::HAIR) removeItem(CharacterItemTypes::HAT); // to see it
    setItem(type, id);
}

void CharacterDescription::setItem(const std::string& type, const std::string& id)
{
    // A replaced item keeps its place in the list and its itemColor; an appended one starts with
    // color 0.
    const auto found = std::ranges::find(mItemList, type, &ItemDescription::itemType);
    if (found == mItemList.end())
        mItemList.push_back({id, type});
    else
        found->itemId = id;
}

rt::Json CharacterDescription::data() const
{
    rt::Json items = rt::Json::array();
    for (const ItemDescription& item : mItemList) items.push(item.data());
    return rt::Json::object({{"skinColor", skinColor.empty() ? rt::Json() : rt::Json(skinColor)},
                             {"gender", gender},
                             {"itemList", std::move(items)}});
}

} // namespace game
