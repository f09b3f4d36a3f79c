#pragma once

#include "game/World.h"
#include "runtime/files/Files.h"

#include <memory>
#include <optional>
#include <stdexcept>

struct sqlite3;

namespace server {

// The players' file is there, but holds no players that can be read.
class DamagedStore : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// Players and the answers already given, in one database. A transaction is whole or not there
// at all, whenever the process ends.
class Store {
public:
    explicit Store(const rt::Path& folder); // throws DamagedStore or another std::runtime_error
    ~Store();

    class Transaction {
    public:
        explicit Transaction(Store& store);
        ~Transaction(); // takes everything back unless committed
        void commit();

    private:
        Store& mStore;
        bool mOpen = true;
    };

    bool create(const Player& player, const std::string& passwordHash); // false when the name is taken
    std::optional<Player> byName(const std::string& name);
    // The first use of a new token ends all others of its player.
    std::optional<Player> byToken(const std::string& token, double now);
    std::optional<Player> newest();
    std::string passwordHash(const std::string& name); // empty: there is no such player
    void save(const Player& player);
    // It ends none before it is used: the answer with it may come too late to reach the game.
    std::string newToken(const std::string& name, double now);
    void renewToken(const std::string& name, double now);
    int playerCount(); // ever made

    // A purchase belongs to whoever reported it first.
    struct Order {
        std::string player, answer;
    };
    std::optional<Order> order(const std::string& id);
    void rememberOrder(const std::string& id, const Order& order);

    // Those that have left the shop too: somebody may have paid for one before. Ids ignore case.
    std::optional<Product> product(const std::string& id);
    void rememberProducts(const std::map<std::string, Product>& products);

    std::int64_t total(const std::string& name); // over all players
    void addToTotal(const std::string& name);

    std::optional<std::string> answer(const std::string& request);
    void rememberAnswer(const std::string& request, const std::string& player, const std::string& answer, double now);

private:
    void useIfNew(const std::string& tokenHash, double now);

    class Statement;
    sqlite3* mDatabase = nullptr;
};

} // namespace server
