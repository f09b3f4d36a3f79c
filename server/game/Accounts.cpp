// Login, registration, and what the server keeps for the game as it is.
#include "game/Commands.h"
#include "game/Secrets.h"

#include "runtime/data/Text.h"

#include <algorithm>
#include <cmath>

namespace server {
namespace {

using rt::Json;

// Counted in bytes, so a name of two-byte UTF-8 letters can have 32 of them.
constexpr std::size_t LONGEST_ACCOUNT = 64;
constexpr std::size_t LONGEST_EMAIL = 254;
constexpr std::size_t BIGGEST_USER_DATA = 64 << 10;
constexpr int DEEPEST_USER_DATA = 16;

// A value without parts passes at level 0. With one level [1] passes, but [[1]] doesn't, as its
// inner 1 is reached at -1. The test for levels comes first, so the recursion stops one step past
// the limit even for very deep data.
bool isDeeperThan(const Json& json, int levels)
{
    const auto isDeeper = [levels](const Json& part) { return isDeeperThan(part, levels - 1); };
    return levels < 0 || std::ranges::any_of(json.items(), isDeeper) ||
           std::ranges::any_of(json.members(), isDeeper, &Json::Member::second);
}

bool isGoodName(const std::string& name)
{
    // Bytes from 0x80 on let UTF-8 letters through; spaces, slashes and quotes are refused.
    return !name.empty() && name.size() <= LONGEST_ACCOUNT &&
           std::all_of(name.begin(), name.end(), [](unsigned char c) {
               return c >= 0x80 || std::isalnum(c) || c == '_' || c == '-' || c == '.' || c == '@';
           });
}

// Who has reached a level keeps it, though it may take more experience now.
void keepLevel(const World& world, Player& player)
{
    // The world may have fewer levels than the player has reached, so the index is capped: with
    // levels up to 10, a player at 12 is measured by level 10. The list must not be empty.
    const auto highest = static_cast<int>(world.levels.size()) - 1;
    const Level& level = world.levels[static_cast<std::size_t>(std::min(player.level, highest))];
    // Only ever raises: if the level now takes 900, a player with 700 gets 900, and one with 950
    // keeps 950.
    player.items["XP"] = std::max(player.count("XP"), level.experience);
}

// The game starts with the level that its experience gives, silently. A rise that it had no time
// to tell of still brings its rewards.
void riseAtLogin(Call& call)
{
    // Comes first, so that the level below is worked out from the corrected experience.
    keepLevel(call.world, call.player);
    const int reached = call.world.levelOf(call.player.count("XP"));
    // Old entries go, so settleLevels finds at most one claimed level here, the one just reached.
    call.player.claimedLevels.clear();
    if (reached > call.player.level) call.player.claimedLevels.push_back(reached);
    settleLevels(call);
}

Player newPlayer(const World& world, std::string name, const std::string& email, double now)
{
    Player player;
    player.name = std::move(name);
    player.email = rt::firstCharacters(email, LONGEST_EMAIL);
    player.skills = world.skills;
    // Must come before the renewable items are filled, as they take their amounts from the skills.
    player.skills["energy"] = std::max(player.skills["energy"], world.levels.front().maxEnergy);
    player.items = world.startItems;
    player.storage = world.startStorage;
    for (const auto& [item, rule] : world.renewables) {
        player.items.emplace(item, player.skills[item]); // full, where the world says nothing else
        // Renewal counts from the creation of the account.
        player.renewed[item] = now;
    }
    player.items.emplace("XP", 0);
    player.userData.set("havePurchases", false);
    return player;
}

void sendLogin(Call& call)
{
    Player& player = call.player;
    Configuration& configuration = call.configuration;
    // A redirected login ends here, without a token, a counted session or any change to the
    // player. Only positive counts go down, so a negative one redirects without end.
    if (!configuration.newAllocation.empty() && configuration.allocations != 0) {
        if (configuration.allocations > 0) --configuration.allocations;
        return call.reply("authentication", "login",
                          Json::object({{"username", player.name}, {"newAllocation", configuration.newAllocation}}));
    }
    // These steps may change the player, so they come before the replies below, which are built
    // from the player's state.
    renewItemsAtLogin(call);
    riseAtLogin(call);
    forgetDailyQuests(call);
    endCommunityWork(call);
    bringUpToDate(call);
    payForTutorialTrap(call);
    // The first login reports 1. A configured session number replaces what is reported, while the
    // player's own count still rises.
    ++player.sessions;
    player.userData.set("sessionCount", call.configuration.session.value_or(player.sessions));
    call.reply("authentication", "login",
               Json::object({{"username", player.name},
                             {"token", call.store.newToken(player.name, call.now)},
                             {"email", player.email}}));
    call.reply("inventory", "loadInventory", toJson(player.items));
    call.reply("itemsStorage", "loadItemsStorage", toJson(player.storage));
    call.reply("userSkills", "loadSkills", toJson(player.skills));
    // Sent as JSON text inside the answer, the form in which saveUserData takes it back.
    call.reply("userStorage", "loadUserStorage", player.userData.dump());
    tellSafehouse(call);
    call.reply("quests", "loadQuests", questState(call));
    call.reply("characterCustomization", "loadCharacter", characterState(player));
    call.reply("swrveMetrics", "swrveSession", Json::object({{"swrveSessionKey", randomHex(8)}}));
}

} // namespace

// Account names ignore case, so no account can have this one in any.
bool isDevice(const std::string& name) { return rt::lowerCase(name) == "uuid"; }

void commands::getServerConfig(Call& call)
{
    // A copy, so the date added below reaches this answer but not the configuration.
    Json values = call.configuration.values;
    const auto date = rt::readTextFile(call.configuration.dateOfAssets);
    // A configured date wins over the file. Without either, the key is left out.
    if (date && !values.has("clear_cache_date"))
        values.set("clear_cache_date", Json::parse(*date, "date of the assets")["changed"]);
    call.reply("configuration", "getServerConfiguration", std::move(values));
}

void commands::login(Call& call)
{
    const std::string name = call.text("username", LONGEST_TYPED);
    auto player = call.store.byName(name);
    // An unknown name and a wrong password get the same answer.
    if (!player || !call.credentials.fit)
        return call.reply("authentication", "login", Json::object({{"username", name}}), "ERROR_WRONG_PASSWORD");
    call.player = std::move(*player);
    sendLogin(call);
}

void commands::registerPlayer(Call& call)
{
    // Checked before anything else, so even a repeated registration is refused then.
    if (call.credentials.isOneTooMany) throw Failure("ERROR_MAINTENANCE");
    if (call.credentials.fit) return login(call); // the answer to an earlier attempt got lost
    std::string name = call.text("username", LONGEST_TYPED);
    // Clients that register as "uuid" in any case get a name made for them: with 41 players it
    // starts with "player42_". They learn it from the username in the reply.
    if (isDevice(name)) name = "player" + std::to_string(call.store.playerCount() + 1) + "_" + randomHex(3);
    // Stays the answer to a bad name or an empty password; it changes below when those are good
    // but no account was made.
    const char* error = "ERROR_WRONG_PARAMS";
    if (isGoodName(name) && !call.text("password").empty()) {
        Player player = newPlayer(call.world, name, call.parameters.text("email"), call.now);
        if (call.configuration.dressesNewcomers) {
            player.characterName = "Citizen";
            player.look = call.world.startLook;
        }
        if (call.configuration.teachesNewcomers) player.userData.set("TUTORIAL_COMPLETE", true);
        // Without a hash the store isn't asked at all. The player is stored before the login
        // changes it.
        if (!call.credentials.passwordHash.empty() && call.store.create(player, call.credentials.passwordHash)) {
            // sendLogin works on call.player, so the new player has to be there first.
            call.player = std::move(player);
            return sendLogin(call);
        }
        error = "ERROR_USERNAME_TAKEN";
    }
    call.reply("authentication", "registerError", Json::object({{"username", name}}), error);
}

void commands::setEmail(Call& call)
{
    call.player.email = rt::firstCharacters(call.text("email", LONGEST_TYPED), LONGEST_EMAIL);
}

void commands::renewToken(Call& call) { call.store.renewToken(call.player.name, call.now); }

void commands::saveUserData(Call& call)
{
    // The new data replaces the old as a whole, so keys that the client leaves out are lost,
    // except a finished tutorial. Both checks come before the change, so refused data leaves the
    // old in place.
    Json data = Json::parse(call.text("userData", BIGGEST_USER_DATA), "user data");
    if (!data.isObject() || isDeeperThan(data, DEEPEST_USER_DATA)) throw Failure("INCONSISTENT_STATE");
    // The tutorial, whose players are helped with money and time, is over for good.
    if (call.player.userData["TUTORIAL_COMPLETE"].asBool()) data.set("TUTORIAL_COMPLETE", true);
    call.player.userData = std::move(data);
}

} // namespace server
