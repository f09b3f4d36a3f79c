#pragma once

#include "game/Store.h"
#include "game/World.h"
#include "http/Parameters.h"

#include <limits>
#include <random>
#include <stdexcept>

namespace server {

// A command that can't go on: the game gets the code as a fatal error, and nothing the command did stays.
class Failure : public std::runtime_error {
public:
    explicit Failure(const std::string& code) : std::runtime_error(code) {}
};

// What a journey or a developer sets for the game's start.
struct Configuration {
    rt::Json values = rt::Json::object(); // the server configuration that the game asks for
    rt::Path dateOfAssets;                // the file with it; empty: none
    std::string newAllocation;            // sends logins to another server
    int allocations = 0;                  // how many of them; negative: all
    bool dressesNewcomers = false;        // new players have a character already
    bool teachesNewcomers = false;        // they know the game already
    std::optional<double> session;        // as which the game counts its next ones, in place of the true number
    bool takesTestPurchases = false;      // receipts of the billing stand-ins count
    std::string rewardLetters;            // one for each digit of a signed time, as in the game; empty: no rewards
    // From one address; the server's options say how many.
    double newcomersAnHour = std::numeric_limits<double>::infinity();
};

// What a login or registration was found to bring, before the game was locked for it.
struct Credentials {
    bool fit = false;          // the account's password was given
    std::string passwordHash;  // for a new account
    bool isOneTooMany = false; // newcomer from that address
};

// Of names, ids and whatever else the game only refers to.
constexpr std::size_t LONGEST_WORD = 256;
constexpr std::size_t LONGEST_TYPED = 4 << 10; // what players type is cut, not refused

// One command being carried out for one player. The game has already changed its own copy of
// the counts; it is told only those that it can't know or that it got wrong.
class Call {
public:
    Call(Store& store_, const World& world_, Configuration& configuration_, std::mt19937& random_, double now_)
        : store(store_), world(world_), configuration(configuration_), random(random_), now(now_)
    {
    }

    Store& store;
    const World& world;
    Configuration& configuration;
    std::mt19937& random;
    const double now; // ms since 1970

    Credentials credentials;
    Parameters parameters;
    Player player;

    std::string text(std::string_view name, std::size_t longest = LONGEST_WORD) const; // missing or longer: Failure
    long number(std::string_view name) const; // missing or no whole number: Failure

    void reply(const std::string& sender, const std::string& request, rt::Json data,
               const std::string& error = "ERROR_OK");
    void tell(const std::string& itemId) { mUntold.insert(itemId); } // sends the item's count in the end
    void tell(const Price& items);
    // Takes the price, or tells the true counts and gives false.
    bool pay(const Price& price);
    // Gives what the game doesn't know of.
    void grant(const ItemCount& items);

    // Gives a reward that the game gives itself too.
    void reward(const ItemCount& items);

    // Counts towards every condition of that type that is about this, or about anything. A quest that gives an
    // object a state of its own counts no work on it in another one's, or in none.
    void did(const std::string& deed, const std::string& about, const std::string& questState = "");

    // Draws from a table and announces what came out.
    void dropLoot(const std::string& table, bool isLastStep, const std::string& objectId, const std::string& room);
    // Makes the product of a recipe, its table's first entry.
    void dropProduct(const std::string& table, const std::string& objectId, const std::string& room);

    bool hasLevel(int levelFromOne) const { return player.level + 1 >= levelFromOne; }
    bool isComplete(const std::string& quest) const;
    // Whether the game offers what needs a level and a quest; 0 and none: to everyone.
    bool isUnlocked(int levelFromOne, const std::string& quest) const
    {
        return hasLevel(levelFromOne) && (quest.empty() || isComplete(quest));
    }

    rt::Json answer(); // every reply so far, the untold counts last

private:
    void drop(const LootEntry& entry, const std::string& objectId, const std::string& room);

    rt::Json mReplies = rt::Json::array();
    std::set<std::string> mUntold;
};

rt::Json element(const std::string& sender, const std::string& request, rt::Json data,
                 const std::string& error = "ERROR_OK");

} // namespace server
