// The name and the look of the player's character.
#include "content/Rules.h"
#include "game/Commands.h"

#include "runtime/data/Text.h"

#include <algorithm>
#include <array>

namespace server {
namespace {

using rt::Json;

constexpr std::size_t BIGGEST_LOOK = 16 << 10;
constexpr std::size_t LONGEST_NAME = 64;
constexpr std::size_t MOST_CLOTHES = 10; // one of each type
constexpr std::array GENDERS{"male", "female"};

// The wardrobe can change the gender, so a look describes both. What is worn counts as paid from then
// on, so nobody wears a whole shop.
bool isWhole(const Json& look)
{
    return std::ranges::count(GENDERS, look["gender"].asText()) > 0 &&
           std::ranges::all_of(GENDERS, [&](const char* gender) {
               const Json& clothes = look[gender]["itemList"];
               return clothes.isArray() && clothes.size() <= MOST_CLOTHES;
           });
}

std::set<std::string> clothesOf(const Json& look)
{
    std::set<std::string> clothes;
    for (const char* gender : GENDERS) {
        const auto& list = look[gender]["itemList"].items();
        const bool hasDress =
            std::ranges::any_of(list, [](const Json& item) { return item["itemType"].asText() == "DRESS"; });
        for (const Json& item : list)
            if (!hasDress || item["itemId"].asText() != content::PANTS_UNDER_A_DRESS)
                clothes.insert(item["itemId"].asText());
    }
    return clothes;
}

// A new character may wear whatever its window offers, which is no couture. Later on, clothes are
// bought or worn already.
bool isPaid(const Call& call, const Json& look)
{
    const std::string& before = call.player.look;
    const std::set<std::string> worn = before.empty() ? std::set<std::string>() : clothesOf(Json::parse(before));
    return std::ranges::all_of(clothesOf(look), [&](const std::string& id) {
        const Item* item = call.world.clothing(presentName(id));
        const bool isFree = !item || item->price.empty() || (before.empty() && !item->isCouture);
        return isFree || worn.contains(id) || call.player.count(item->id) > 0;
    });
}

} // namespace

Json characterState(const Player& player)
{
    return Json::object({{"username", player.name}, {"characterName", player.characterName}, {"costume", player.look}});
}

void commands::saveCharacter(Call& call)
{
    const std::string look = call.text("charLook", BIGGEST_LOOK);
    const Json parsed = Json::parse(look, "look");
    if (!isWhole(parsed)) throw Failure("INCONSISTENT_STATE");
    if (!isPaid(call, parsed))
        return call.reply("characterCustomization", "loadCharacter", characterState(call.player));
    call.player.look = look;
    call.player.characterName = rt::firstCharacters(call.text("charname", LONGEST_TYPED), LONGEST_NAME);
}

void commands::getCharacterLook(Call& call)
{
    Player other;
    other.name = call.text("requestedUserName");
    if (const auto found = call.store.byName(other.name)) other = *found;
    call.reply("characterCustomization", "loadCharacter", characterState(other));
}

} // namespace server
