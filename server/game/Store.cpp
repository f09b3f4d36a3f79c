#include "game/Store.h"

#include "game/Secrets.h"

#include <sqlite3.h>

#include <stdexcept>

namespace server {
namespace {

constexpr double TOKEN_LIFE_MS = 30 * 24 * 3600e3; // of a game that sleeps in the background
constexpr int MOST_NEW_TOKENS = 20;                // of one player: a game asks again at most eleven times
constexpr double ANSWER_LIFE_MS = 600e3;
constexpr int MOST_ANSWERS = 50; // of one player
constexpr int DROPPED_AT_ONCE = 20;

constexpr const char* SCHEMA = R"(
PRAGMA journal_mode = WAL;
PRAGMA synchronous = NORMAL;
CREATE TABLE IF NOT EXISTS players (
    name TEXT PRIMARY KEY COLLATE NOCASE,
    password TEXT NOT NULL,
    email TEXT NOT NULL,
    token TEXT UNIQUE,
    renewed REAL NOT NULL DEFAULT 0,
    state TEXT NOT NULL
);
CREATE TABLE IF NOT EXISTS new_tokens (token TEXT PRIMARY KEY, player TEXT NOT NULL COLLATE NOCASE, time REAL NOT NULL);
CREATE INDEX IF NOT EXISTS new_tokens_by_player ON new_tokens (player);
DROP TABLE IF EXISTS given_answers;
CREATE TABLE IF NOT EXISTS kept_answers (
    request TEXT PRIMARY KEY,
    player TEXT NOT NULL,
    answer TEXT NOT NULL,
    time REAL NOT NULL,
    isLast INTEGER NOT NULL DEFAULT 1
);
CREATE INDEX IF NOT EXISTS kept_answers_by_player ON kept_answers (player, time);
CREATE INDEX IF NOT EXISTS kept_answers_by_time ON kept_answers (time) WHERE isLast = 0;
CREATE TABLE IF NOT EXISTS orders (id TEXT PRIMARY KEY, player TEXT NOT NULL, answer TEXT NOT NULL);
CREATE TABLE IF NOT EXISTS products (id TEXT PRIMARY KEY COLLATE NOCASE, product TEXT NOT NULL);
CREATE TABLE IF NOT EXISTS totals (name TEXT PRIMARY KEY, count INTEGER NOT NULL);
)";

[[noreturn]] void throwProblem(int code, const std::string& problem)
{
    if (code == SQLITE_NOTADB || code == SQLITE_CORRUPT) throw DamagedStore(problem);
    throw std::runtime_error(problem);
}

} // namespace

class Store::Statement {
public:
    Statement(sqlite3* database, const char* sql) : mDatabase(database)
    {
        if (sqlite3_prepare_v2(database, sql, -1, &mStatement, nullptr) != SQLITE_OK) fail();
    }
    ~Statement() { sqlite3_finalize(mStatement); }
    Statement(const Statement&) = delete;
    Statement& operator=(const Statement&) = delete;

    Statement& bind(const std::string& text)
    {
        sqlite3_bind_text(mStatement, ++mBound, text.data(), static_cast<int>(text.size()), SQLITE_TRANSIENT);
        return *this;
    }
    Statement& bind(double number)
    {
        sqlite3_bind_double(mStatement, ++mBound, number);
        return *this;
    }
    bool next() // false: no further row
    {
        const int result = sqlite3_step(mStatement);
        if (result != SQLITE_ROW && result != SQLITE_DONE) fail();
        return result == SQLITE_ROW;
    }
    std::string text(int column)
    {
        const auto* value = reinterpret_cast<const char*>(sqlite3_column_text(mStatement, column));
        return value ? std::string(value, static_cast<std::size_t>(sqlite3_column_bytes(mStatement, column))) : "";
    }
    std::int64_t number(int column) { return sqlite3_column_int64(mStatement, column); }

    Player player() // of the columns name, email, state
    {
        Player player;
        fromJson(rt::Json::parse(text(2), "state of player " + text(0)), player);
        player.name = text(0);
        player.email = text(1);
        return player;
    }

private:
    [[noreturn]] void fail()
    {
        throwProblem(sqlite3_errcode(mDatabase), std::string("player database: ") + sqlite3_errmsg(mDatabase));
    }
    sqlite3* mDatabase;
    sqlite3_stmt* mStatement = nullptr;
    int mBound = 0;
};

Store::Store(const rt::Path& folder)
{
    std::filesystem::create_directories(folder);
    std::filesystem::permissions(folder, std::filesystem::perms::owner_all);
    const std::string file = folder / "players.db";
    if (sqlite3_open(file.c_str(), &mDatabase) != SQLITE_OK ||
        sqlite3_exec(mDatabase, SCHEMA, nullptr, nullptr, nullptr) != SQLITE_OK) {
        const std::string problem = "player database '" + file + "': " + sqlite3_errmsg(mDatabase);
        const int code = sqlite3_errcode(mDatabase);
        sqlite3_close(mDatabase);
        throwProblem(code, problem);
    }
    sqlite3_busy_timeout(mDatabase, 5000);
}

Store::~Store() { sqlite3_close(mDatabase); }

Store::Transaction::Transaction(Store& store) : mStore(store) { Statement(store.mDatabase, "BEGIN IMMEDIATE").next(); }

Store::Transaction::~Transaction()
{
    if (mOpen) sqlite3_exec(mStore.mDatabase, "ROLLBACK", nullptr, nullptr, nullptr);
}

void Store::Transaction::commit()
{
    Statement(mStore.mDatabase, "COMMIT").next();
    mOpen = false;
}

bool Store::create(const Player& player, const std::string& passwordHash)
{
    if (byName(player.name)) return false;
    Statement(mDatabase, "INSERT INTO players (name, password, email, state) VALUES (?, ?, ?, ?)")
        .bind(player.name)
        .bind(passwordHash)
        .bind(player.email)
        .bind(toJson(player).dump())
        .next();
    return true;
}

std::optional<Player> Store::byName(const std::string& name)
{
    Statement found(mDatabase, "SELECT name, email, state FROM players WHERE name = ?");
    return found.bind(name).next() ? std::optional(found.player()) : std::nullopt;
}

std::optional<Player> Store::byToken(const std::string& token, double now)
{
    const std::string hash = sha256(token);
    useIfNew(hash, now);
    Statement found(mDatabase, "SELECT name, email, state FROM players WHERE token = ? AND renewed > ?");
    return found.bind(hash).bind(now - TOKEN_LIFE_MS).next() ? std::optional(found.player()) : std::nullopt;
}

void Store::useIfNew(const std::string& tokenHash, double now)
{
    Statement found(mDatabase, "SELECT player FROM new_tokens WHERE token = ? AND time > ?");
    if (!found.bind(tokenHash).bind(now - TOKEN_LIFE_MS).next()) return;
    const std::string player = found.text(0);
    Statement(mDatabase, "UPDATE players SET token = ?, renewed = ? WHERE name = ?")
        .bind(tokenHash)
        .bind(now)
        .bind(player)
        .next();
    Statement(mDatabase, "DELETE FROM new_tokens WHERE player = ?").bind(player).next();
}

std::optional<Player> Store::newest()
{
    Statement found(mDatabase, "SELECT name, email, state FROM players ORDER BY rowid DESC LIMIT 1");
    return found.next() ? std::optional(found.player()) : std::nullopt;
}

std::string Store::passwordHash(const std::string& name)
{
    Statement found(mDatabase, "SELECT password FROM players WHERE name = ?");
    return found.bind(name).next() ? found.text(0) : "";
}

void Store::save(const Player& player)
{
    Statement(mDatabase, "UPDATE players SET email = ?, state = ? WHERE name = ?")
        .bind(player.email)
        .bind(toJson(player).dump())
        .bind(player.name)
        .next();
}

std::string Store::newToken(const std::string& name, double now)
{
    const std::string token = randomHex(16);
    Statement(mDatabase, "INSERT INTO new_tokens (token, player, time) VALUES (?, ?, ?)")
        .bind(sha256(token))
        .bind(name)
        .bind(now)
        .next();
    Statement(mDatabase, "DELETE FROM new_tokens WHERE rowid IN "
                         "(SELECT rowid FROM new_tokens WHERE player = ? ORDER BY rowid DESC LIMIT -1 OFFSET ?)")
        .bind(name)
        .bind(MOST_NEW_TOKENS)
        .next();
    return token;
}

void Store::renewToken(const std::string& name, double now)
{
    Statement(mDatabase, "UPDATE players SET renewed = ? WHERE name = ?").bind(now).bind(name).next();
}

int Store::playerCount()
{
    Statement count(mDatabase, "SELECT max(rowid) FROM players");
    return count.next() ? static_cast<int>(count.number(0)) : 0;
}

std::optional<Store::Order> Store::order(const std::string& id)
{
    Statement found(mDatabase, "SELECT player, answer FROM orders WHERE id = ?");
    return found.bind(id).next() ? std::optional(Order{found.text(0), found.text(1)}) : std::nullopt;
}

void Store::rememberOrder(const std::string& id, const Order& order)
{
    Statement(mDatabase, "INSERT INTO orders (id, player, answer) VALUES (?, ?, ?)")
        .bind(id)
        .bind(order.player)
        .bind(order.answer)
        .next();
}

std::optional<Product> Store::product(const std::string& id)
{
    Statement found(mDatabase, "SELECT product FROM products WHERE id = ?");
    if (!found.bind(id).next()) return {};
    Product product;
    fromJson(rt::Json::parse(found.text(0), "product " + id), product);
    return product;
}

void Store::rememberProducts(const std::map<std::string, Product>& products)
{
    for (const auto& [id, product] : products)
        Statement(mDatabase, "INSERT OR REPLACE INTO products VALUES (?, ?)")
            .bind(id)
            .bind(toJson(product).dump())
            .next();
}

std::int64_t Store::total(const std::string& name)
{
    Statement found(mDatabase, "SELECT count FROM totals WHERE name = ?");
    return found.bind(name).next() ? found.number(0) : 0;
}

void Store::addToTotal(const std::string& name)
{
    Statement(mDatabase, "INSERT INTO totals VALUES (?, 1) ON CONFLICT (name) DO UPDATE SET count = count + 1")
        .bind(name)
        .next();
}

std::optional<std::string> Store::answer(const std::string& request)
{
    Statement found(mDatabase, "SELECT answer FROM kept_answers WHERE request = ?");
    return found.bind(request).next() ? std::optional(found.text(0)) : std::nullopt;
}

// The last one is kept until the next: a game may have gone to sleep before it came.
void Store::rememberAnswer(const std::string& request, const std::string& player, const std::string& answer, double now)
{
    Statement(mDatabase, "UPDATE kept_answers SET isLast = 0 WHERE player = ? AND isLast = 1").bind(player).next();
    Statement(mDatabase, "DELETE FROM kept_answers WHERE rowid IN "
                         "(SELECT rowid FROM kept_answers WHERE isLast = 0 AND time < ? ORDER BY time LIMIT ?)")
        .bind(now - ANSWER_LIFE_MS)
        .bind(DROPPED_AT_ONCE)
        .next();
    Statement(mDatabase, "DELETE FROM kept_answers WHERE rowid IN "
                         "(SELECT rowid FROM kept_answers WHERE player = ? ORDER BY time DESC LIMIT -1 OFFSET ?)")
        .bind(player)
        .bind(MOST_ANSWERS - 1)
        .next();
    Statement(mDatabase, "INSERT INTO kept_answers (request, player, answer, time) VALUES (?, ?, ?, ?)")
        .bind(request)
        .bind(player)
        .bind(answer)
        .bind(now)
        .next();
}

} // namespace server
