// The name and the look of the player's character.
#include "game/Commands.h"

#include "runtime/data/Text.h"

namespace server {
namespace {

using rt::Json;

constexpr std::size_t biggestLook = 16 << 10;
constexpr std::size_t longestName = 64;

// The wardrobe can change the gender, so a look describes both.
bool isWhole(const Json& look)
{
    return look["gender"].isText() && look["male"]["itemList"].isArray() && look["female"]["itemList"].isArray();
}

} // namespace

Json characterState(const Player& player)
{
    return Json::object({{"username", player.name}, {"characterName", player.characterName}, {"costume", player.look}});
}

void commands::saveCharacter(Call& call)
{
    const std::string look = call.text("charLook", biggestLook);
    if (!isWhole(Json::parse(look, "look"))) throw Failure("INCONSISTENT_STATE");
    call.player.look = look;
    call.player.characterName = rt::firstCharacters(call.text("charname"), longestName);
}

void commands::getCharacterLook(Call& call)
{
    Player other;
    other.name = call.text("requestedUserName");
    if (const auto found = call.store.byName(other.name)) other = *found;
    call.reply("characterCustomization", "loadCharacter", characterState(other));
}

} // namespace server
