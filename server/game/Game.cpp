/*
 * Turns one game request into one JSON answer. A password is checked first, with the lock released
 * while hashing; everything after that runs under the lock, one request at a time. A request whose
 * fingerprint is already in the store gets its stored answer back and runs nothing. Otherwise its
 * commands, one or several, share a single Call and a single store transaction, which is committed
 * only after all of them have run. An exception on the way leads to an error answer instead of the
 * commit.
 */
#include "game/Game.h"

#include "game/Commands.h"
#include "game/Secrets.h"

#include "runtime/data/Text.h"
#include "runtime/loop/Log.h"

#include <cmath>

namespace server {
namespace {

constexpr const char* COMBINED = "transaction.php";

// Tells a repeated command from a new one: its token, counter and time are among the values.
// "req" differs from one attempt to the next.
std::string fingerprint(const Request& request, const std::string& script)
{
    std::string all = script;
    // A parameter level=5 adds a line break and "5level=5", where the first 5 is the length of the
    // name.
    for (const auto& [name, value] : request.parameters)
        if (name != "req") all += "\n" + std::to_string(name.size()) + name + "=" + value;
    return sha256(all);
}

} // namespace

std::string fatalError(const std::string& code, const std::string& about)
{
    return rt::Json::array({element("error", "global", about, code)}).dump();
}

// Each slot holds a base64 text such as "a.php?x=1", which becomes the script "a.php" with the
// parameters of "x=1". Empty slots are skipped, and any other script gives an empty list.
std::vector<Command> combinedCommands(const Command& command)
{
    std::vector<Command> commands;
    if (command.script != COMBINED) return commands;
    for (const char* slot : {"A", "B", "C", "D", "E"}) {
        const std::string encoded = command.parameters.text(slot);
        if (encoded.empty()) continue;
        const rt::Bytes bytes = rt::base64Decode(encoded);
        const std::string_view text = rt::asText(bytes);
        // Without a '?' find gives npos, so both min calls fall back to the text's size: all of it
        // is the script and the parameters are empty.
        const auto query = std::min(text.size(), text.find('?'));
        commands.push_back({std::string(text.substr(0, query)),
                            Parameters::parse(text.substr(std::min(text.size(), query + 1)), false)});
    }
    return commands;
}

Game::Game(const rt::Path& dataFolder, World world, unsigned seed, std::function<double()> clock)
    : mClock(std::move(clock)), mStore(dataFolder), mWorld(std::move(world)), mRandom(seed)
{
    // This must read mWorld, since the parameter has been moved from by now.
    mStore.rememberProducts(mWorld.products);
}

// Hashing takes long on purpose, so it is done before the game is locked for the command.
Credentials Game::checkPassword(const Request& request)
{
    const std::string name = request.parameters.text("username"), password = request.parameters.text("password");
    if (name.size() > LONGEST_WORD) return {};
    // Spellings that differ only in case share one count of guesses.
    const std::string guesser = rt::lowerCase(name) + " " + request.client;
    const bool registers = request.parameters.text("action") == "register";
    std::string hash;
    {
        std::lock_guard lock(mMutex);
        const double now = mClock();
        // For a device that registers, the hash stays empty even if the name is known, so it is
        // treated as new and needs a free place.
        if (!registers || !isDevice(name)) hash = mStore.passwordHash(name);
        const bool isNew = hash.empty() && registers;
        if (isNew && !mayRegister(request.client, now)) return {.isOneTooMany = true};
        if (!hash.empty() && !mayGuess(guesser, now)) return {};
    }
    // Logins with an unknown name come here too, not only registrations: they get a hash, but
    // never "fit".
    if (hash.empty()) return {.passwordHash = hashPassword(password)};
    if (!passwordMatches(password, hash)) return {};
    std::lock_guard lock(mMutex);
    mGuesses.erase(guesser);
    return {.fit = true};
}

// Counts the guess as a wrong one until it has proved right.
bool Game::mayGuess(const std::string& guesser, double now)
{
    constexpr int FREE_GUESSES = 10;
    constexpr double LONGEST_PAUSE_MS = 60e3;
    constexpr std::size_t MOST_GUESSERS = 10'000;
    if (mGuesses.size() >= MOST_GUESSERS)
        std::erase_if(mGuesses, [now](const auto& entry) { return entry.second.next + LONGEST_PAUSE_MS < now; });
    Guesses& guesses = mGuesses[guesser];
    const bool isWaiting = now < guesses.next && guesses.next <= now + LONGEST_PAUSE_MS; // else the clock was ahead
    if (isWaiting) return false;
    // The first ten guesses cost nothing. The 11th sets a pause of 2 s, the 12th one of 4 s, the
    // 15th one of 32 s, and from the 16th on it stays at 60 s. A guess made during the pause has
    // returned above, so it neither counts nor lengthens the pause.
    const int paid = ++guesses.wrong - FREE_GUESSES;
    guesses.next = now + (paid > 0 ? std::min(LONGEST_PAUSE_MS, 1000 * std::exp2(paid)) : 0);
    return true;
}

// Each account takes room for ever. Who comes too late needn't wait for a new hour: places become free one by one.
bool Game::mayRegister(const std::string& address, double now)
{
    constexpr double HOUR_MS = 3600e3;
    constexpr std::size_t MOST_ADDRESSES = 10'000;
    if (mRegistrations.size() >= MOST_ADDRESSES)
        std::erase_if(mRegistrations, [now](const auto& entry) { return entry.second < now; });
    double& busyUntil = mRegistrations[address];
    if (busyUntil < now || busyUntil > now + HOUR_MS) busyUntil = now; // or the clock was ahead
    // With 4 newcomers an hour each one occupies 15 minutes. Four at once fill the hour, a fifth
    // would reach 75 minutes and is refused, and a quarter of an hour later there is room for one
    // again.
    const double next = busyUntil + HOUR_MS / mConfiguration.newcomersAnHour;
    if (next > now + HOUR_MS) return false;
    busyUntil = next;
    return true;
}

void Game::carryOut(Call& call, const Command& command, bool isCombined)
{
    const CommandEntry* entry = findCommand(command.script, command.parameters);
    // A combined request can't contain a login or registration: credentials are worked out for the
    // whole request only.
    if (!entry || (isCombined && !entry->needsLogin)) throw Failure("INCONSISTENT_STATE");
    if (entry->needsLogin && call.player.name.empty()) throw Failure("ERROR_INVALID_TOKEN");
    call.parameters = command.parameters;
    entry->run(call);
    // Levels are settled after each command, and before notePossessions, so that it sees their
    // rewards too.
    settleLevels(call);
    if (!call.player.name.empty()) notePossessions(call);
}

std::string Game::answer(const Request& request)
{
    // Without a slash rfind gives npos, and adding 1 wraps it to 0: the whole path is the script.
    const Command whole{request.path.substr(request.path.rfind('/') + 1), request.parameters};
    const bool isCombined = whole.script == COMBINED;
    const CommandEntry* entry = findCommand(whole.script, whole.parameters);
    const bool isEntrance = entry && !entry->needsLogin;
    Credentials credentials = isEntrance && whole.parameters.has("password") ? checkPassword(request) : Credentials();
    // A login does no harm when it is repeated, and its answer holds a token that nobody should find here.
    const std::string print = isEntrance ? "" : fingerprint(request, whole.script);

    std::unique_lock lock(mMutex);
    const std::string account = credentials.passwordHash.empty() ? "" : request.parameters.text("username");
    if (!account.empty() && !isDevice(account) && !mStore.passwordHash(account).empty()) {
        // It has been made meanwhile, perhaps by the same registration, sent twice.
        lock.unlock();
        credentials = checkPassword(request);
        lock.lock();
    }
    const double now = mClock();
    if (const auto known = isEntrance ? std::nullopt : mStore.answer(print)) return *known;

    Call call(mStore, mWorld, mConfiguration, mRandom, now);
    call.credentials = credentials;
    // Follows the command being carried out, so that a refusal names the one that failed within a
    // combined request.
    std::string current = whole.script;
    const auto refuse = [&](const char* how, const std::string& why, const std::string& code) {
        current = rt::firstCharacters(current, LONGEST_WORD);
        rt::log(how + current + " of '" + call.player.name + "': " + rt::firstCharacters(why, LONGEST_WORD));
        return fatalError(code, current);
    };
    try {
        Store::Transaction transaction(mStore);
        // An unknown token leaves a player without a name, which carryOut turns into
        // ERROR_INVALID_TOKEN.
        if (!isEntrance) call.player = mStore.byToken(request.parameters.text("token"), now).value_or(Player{});
        limitRefills(call);
        for (const Command& command : isCombined ? request.commands : std::vector<Command>{whole}) {
            current = command.script;
            carryOut(call, command, isCombined);
        }
        const std::string answer = call.answer().dump();
        if (!call.player.name.empty()) mStore.save(call.player);
        // Stored in the same transaction as the player, so a remembered answer goes with saved
        // changes. Refusals aren't remembered: the same request sent again is tried anew.
        if (!isEntrance) mStore.rememberAnswer(print, call.player.name, answer, now);
        transaction.commit();
        return answer;
    } catch (const Failure& failure) {
        return refuse("refused ", failure.what(), failure.what());
    } catch (const std::exception& error) {
        // The details go to the log only; the game gets a general code.
        return refuse("failed ", error.what(), "INCONSISTENT_STATE");
    }
}

void Game::configure(const std::function<void(Configuration&)>& change)
{
    std::lock_guard lock(mMutex);
    change(mConfiguration);
}

void Game::changePlayer(const std::string& name, const std::function<void(Player&)>& change)
{
    // The lock is held while "change" runs, so it must not call back into this object. If it
    // throws, nothing is saved.
    std::lock_guard lock(mMutex);
    Store::Transaction transaction(mStore);
    auto player = name.empty() ? mStore.newest() : mStore.byName(name);
    if (!player) throw std::invalid_argument("there is no player '" + name + "'");
    change(*player);
    mStore.save(*player);
    transaction.commit();
}

} // namespace server
