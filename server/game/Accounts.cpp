// Login, registration, and what the server keeps for the game as it is.
#include "game/Commands.h"
#include "game/Secrets.h"

#include "runtime/data/Text.h"

#include <algorithm>
#include <cmath>

namespace server {
namespace {

using rt::Json;

constexpr std::size_t longestName = 64;
constexpr std::size_t biggestUserData = 64 << 10;

bool isGoodName(const std::string& name)
{
    return !name.empty() && name.size() <= longestName && std::all_of(name.begin(), name.end(), [](unsigned char c) {
        return c >= 0x80 || std::isalnum(c) || c == '_' || c == '-' || c == '.' || c == '@';
    });
}

// Renewable items go on growing while the player is away.
void renewAtLogin(Call& call)
{
    for (const auto& [item, rule] : call.world.renewables) {
        const double times =
            rule.seconds > 0 ? std::floor((call.now - call.player.lastSeen) / (rule.seconds * 1000)) : 0;
        if (times > 0) call.player.add({item, std::min(highestCount, static_cast<std::int64_t>(times) * rule.count)});
        call.player.renewed[item] = call.now;
    }
}

// The game starts with the level that its experience gives, silently. A rise that it had no time
// to tell of still brings its rewards.
void riseAtLogin(Call& call)
{
    const int reached = call.world.levelOf(call.player.count("XP"));
    call.player.claimedLevels.clear();
    if (reached > call.player.level) call.player.claimedLevels.push_back(reached);
    settleLevels(call);
}

Player newPlayer(const World& world, std::string name, std::string email)
{
    Player player;
    player.name = std::move(name);
    player.email = std::move(email);
    player.skills = world.skills;
    player.skills["energy"] = std::max(player.skills["energy"], world.levels.front().maxEnergy);
    player.items = world.startItems;
    player.storage = world.startStorage;
    for (const auto& [item, rule] : world.renewables) player.items[item] = player.skills[item];
    player.items.emplace("XP", 0);
    player.userData.set("havePurchases", false);
    return player;
}

void sendLogin(Call& call)
{
    Player& player = call.player;
    Configuration& configuration = call.configuration;
    if (!configuration.newAllocation.empty() && configuration.allocations != 0) {
        if (configuration.allocations > 0) --configuration.allocations;
        return call.reply("authentication", "login",
                          Json::object({{"username", player.name}, {"newAllocation", configuration.newAllocation}}));
    }
    renewAtLogin(call);
    riseAtLogin(call);
    player.userData.set("sessionCount", ++player.sessions);
    call.reply("authentication", "login",
               Json::object({{"username", player.name},
                             {"token", call.store.newToken(player.name, call.now)},
                             {"email", player.email}}));
    call.reply("inventory", "loadInventory", toJson(player.items));
    call.reply("itemsStorage", "loadItemsStorage", toJson(player.storage));
    call.reply("userSkills", "loadSkills", toJson(player.skills));
    call.reply("userStorage", "loadUserStorage", player.userData.dump());
    call.reply("quests", "loadQuests", questState(call));
    call.reply("characterCustomization", "loadCharacter", characterState(player));
}

} // namespace

void commands::getServerConfig(Call& call)
{
    call.reply("configuration", "getServerConfiguration", call.configuration.values);
}

void commands::login(Call& call)
{
    const std::string name = call.text("username");
    auto player = call.store.byName(name);
    if (!player || !call.store.passwordFits(name, call.text("password")))
        return call.reply("authentication", "login", Json::object({{"username", name}}), "ERROR_WRONG_PASSWORD");
    call.player = std::move(*player);
    sendLogin(call);
}

void commands::registerPlayer(Call& call)
{
    // A device that registers by itself leaves the choice of a name to the server.
    std::string name = call.text("username");
    if (name == "UUID") name = "player" + std::to_string(call.store.playerCount() + 1) + "_" + randomHex(3);
    const char* error = "ERROR_WRONG_PARAMS";
    if (isGoodName(name) && !call.text("password").empty()) {
        Player player = newPlayer(call.world, name, call.parameters.text("email"));
        if (call.configuration.dressesNewcomers) {
            player.characterName = "Citizen";
            player.look = call.world.startLook;
        }
        if (call.store.create(player, call.text("password"))) {
            call.player = std::move(player);
            return sendLogin(call);
        }
        error = "ERROR_USERNAME_TAKEN";
    }
    call.reply("authentication", "registerError", Json::object({{"username", name}}), error);
}

void commands::setEmail(Call& call) { call.player.email = call.text("email"); }

void commands::renewToken(Call& call) { call.store.renewToken(call.player.name, call.now); }

void commands::getTimestamp(Call& call)
{
    constexpr std::size_t mostTimes = 16;
    const double time = std::floor(call.now);
    auto& times = call.player.rewardTimes;
    times.insert(rt::numberToText(time));
    if (times.size() > mostTimes) times.erase(times.begin());
    call.reply("authentication", "getTimestamp", Json::object({{"timestamp", time}}));
}

void commands::saveUserData(Call& call)
{
    const std::string text = call.text("userData");
    if (text.size() > biggestUserData) throw Failure("INCONSISTENT_STATE");
    Json data = Json::parse(text, "user data");
    if (!data.isObject()) throw Failure("INCONSISTENT_STATE");
    call.player.userData = std::move(data);
}

bool spendSignature(Call& call, const std::string& signature)
{
    static constexpr std::string_view letters = "KTWBQZMRHX"; // one for each digit, as in the game
    std::string time;
    for (const char letter : signature) {
        const auto digit = letters.find(letter);
        if (digit == std::string_view::npos) return false;
        time += static_cast<char>('0' + digit);
    }
    return call.player.rewardTimes.erase(time) > 0;
}

} // namespace server
