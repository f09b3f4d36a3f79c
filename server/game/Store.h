#pragma once

#include "game/Player.h"
#include "runtime/files/Files.h"

#include <memory>
#include <optional>

struct sqlite3;

namespace server {

// Players and the answers already given, in one database. A transaction is whole or not there
// at all, whenever the process ends.
class Store {
public:
    explicit Store(const rt::Path& folder); // throws std::runtime_error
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

    bool create(const Player& player, const std::string& password); // false when the name is taken
    std::optional<Player> byName(const std::string& name);
    std::optional<Player> byToken(const std::string& token, double now);
    std::optional<Player> newest();
    bool passwordFits(const std::string& name, const std::string& password);
    void save(const Player& player);
    std::string newToken(const std::string& name, double now); // ends the one before
    void renewToken(const std::string& name, double now);
    int playerCount();

    std::optional<std::string> answer(const std::string& request);
    void rememberAnswer(const std::string& request, const std::string& answer, double now);

private:
    class Statement;
    sqlite3* mDatabase = nullptr;
};

} // namespace server
