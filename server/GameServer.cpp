/*
 * Takes GET and POST requests, reads their parameters and commands, lets a planned fault delay or
 * replace the answer, and otherwise passes them by path to the content files, the game or the
 * control commands. A request that reaches handle is logged at its end, also when a standard
 * exception has cut it short. The request threads and the caller share one Parts, which outlasts
 * stop(), so the game's state and the port survive a restart. The listener pointer tells whether
 * the server runs: start fills it after a successful bind, stop empties it after joining the
 * thread.
 */
#include "GameServer.h"

#include "game/Game.h"
#include "http/ContentFiles.h"
#include "http/Listener.h"
#include "http/RequestLog.h"

#include "runtime/data/Text.h"
#include "runtime/loop/Log.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <optional>
#include <random>
#include <thread>

namespace server {
namespace {

// 1,048,576 bytes, given to the listener and checked again while a posted body is read.
constexpr std::size_t BIGGEST_BODY = 1 << 20;

double systemTime()
{
    using namespace std::chrono;
    return duration<double, std::milli>(system_clock::now().time_since_epoch()).count();
}

Options withClock(Options options)
{
    // Calling an empty std::function throws, so the clock is filled in before the game or a
    // request can use it.
    if (!options.now) options.now = systemTime;
    return options;
}

// route compares prefixes, so doubled slashes must go first: "/cdn//a///b" becomes "/cdn/a/b".
std::string collapseSlashes(const std::string& path)
{
    std::string result;
    for (const char c : path)
        if (c != '/' || !result.ends_with('/')) result += c;
    return result;
}

// The name goes into configuration texts.
std::string hostOf(const httplib::Request& request)
{
    const std::string host = request.get_header_value("Host");
    // The character is unsigned because std::isalnum is undefined for negative values. Brackets
    // and colons let "[::1]:8080" through.
    const bool isPlain = !host.empty() && std::all_of(host.begin(), host.end(), [](unsigned char c) {
        return std::isalnum(c) || c == '.' || c == ':' || c == '-' || c == '[' || c == ']';
    });
    // A missing or unusual Host is replaced by the address and port at which the request arrived.
    return isPlain ? host : request.local_addr + ":" + std::to_string(request.local_port);
}

// Commands alone are written in the old escape form.
bool isCommand(const std::string& path)
{
    // "/Code/utils/x" is no command, as the second search finds "/utils/" from the slash after
    // Code on.
    return path.starts_with("/Code/") && path.find("/utils/") == std::string::npos;
}

// Throws std::invalid_argument.
Parameters parametersOf(const httplib::Request& http, const std::string& path, const std::string& body)
{
    Parameters parameters;
    // Reads the raw target, because the escape form of the query depends on the path. The body is
    // parsed in the same form for all paths.
    const auto query = http.target.find('?');
    if (query != std::string::npos) parameters = Parameters::parse(http.target.substr(query + 1), !isCommand(path));
    parameters.append(Parameters::parse(body, true));
    return parameters;
}

} // namespace

struct GameServer::Parts {
    explicit Parts(Options given)
        : options(withClock(std::move(given))),
          game(options.data, World(World::readArchive(options.content)),
               options.seed ? options.seed : std::random_device{}(), options.now),
          content(options.content),
          log(options.log, options.onRequest)
    {
        game.configure([this](Configuration& configuration) {
            configuration.newcomersAnHour = options.newcomersAnHour;
            configuration.takesTestPurchases = options.takesTestPurchases;
            configuration.rewardLetters = options.rewardLetters;
            // Only the path is kept; getServerConfig reads the file whenever it is called.
            configuration.dateOfAssets = World::dateOfAssets(options.content);
        });
    }

    void handle(const httplib::Request& http, const std::string& body, httplib::Response& response);
    void route(const Request& request, httplib::Response& response);
    bool fail(const Fault& fault, const Request& request, httplib::Response& response);
    void holdBack(double ms);

    // Must stay the first member: members are initialised in the order of their declaration, and
    // game, content and log are built from it.
    Options options;
    Game game;
    ContentFiles content;
    RequestLog log;
    Faults faults;
    // Changed on the request threads and read by the caller through delayedRequests.
    std::atomic<int> delayed = 0;
    std::atomic<bool> stopping = false;
    std::unique_ptr<Listener> listener;
    std::thread thread;
    // Set by the constructor of GameServer before start, since route needs it for control
    // requests.
    GameServer* owner = nullptr;
};

void GameServer::Parts::handle(const httplib::Request& http, const std::string& body, httplib::Response& response)
{
    // Parameters and commands stay empty here and are filled inside the try, so a request that
    // can't be parsed is still answered and logged.
    Request request{http.method, collapseSlashes(http.path), hostOf(http), {}, {}, http.remote_addr};
    std::string faultName;
    try {
        request.parameters = parametersOf(http, request.path, body);
        // The command's name is what follows the last slash: "/Code/a/login" gives "login".
        if (request.path.starts_with("/Code/"))
            request.commands = combinedCommands({request.path.substr(request.path.rfind('/') + 1), request.parameters});
        // Control requests ask for no fault, so "heal" gets through even while a fault matches
        // everything.
        const auto fault = request.path.starts_with("/control/") ? std::nullopt : faults.next(request);
        if (fault) faultName = fault->name();
        // After a delay fail returns false, and the request is then routed as usual.
        if (!fault || !fail(*fault, request, response)) route(request, response);
    } catch (const std::exception& error) {
        rt::log("failed " + rt::firstCharacters(request.path, LONGEST_WORD) + ": " + error.what());
        // A std::invalid_argument, such as control throws for an unknown request, gives 400; other
        // exceptions give 500.
        const bool isClientsFault = dynamic_cast<const std::invalid_argument*>(&error);
        response.status = isClientsFault ? 400 : 500;
        response.set_content(std::string(error.what()) + "\n", "text/plain");
    }
    // A negative status means that nobody has set one, and the library then sends 200. A dropped
    // answer is therefore logged as 200 too, with the fault's name beside it.
    log.write(options.now(), request, response.status < 0 ? 200 : response.status, faultName);
}

void GameServer::Parts::route(const Request& request, httplib::Response& response)
{
    const std::string& path = request.path;
    if (path.starts_with("/cdn/")) {
        // 5 is the length of "/cdn/", so "/cdn/a/b.png" asks for "a/b.png".
        content.answer(path.substr(5), request.host, response);
    } else if (path.ends_with("/report.html") || path.ends_with("/utils/reportError.php") ||
               path.starts_with("/analytics/")) {
        response.set_content("", "text/html"); // the log keeps it
    } else if (path.starts_with("/Code/")) {
        // Must come after the report paths: "/Code/utils/reportError.php" also starts with
        // "/Code/" but must not reach the game.
        response.set_content(game.answer(request), "application/json");
    } else if (options.control && path.starts_with("/control/")) {
        // 9 is the length of "/control/". If control throws, handle answers with the error instead
        // of "ok".
        owner->control(path.substr(9), request.parameters);
        response.set_content("ok\n", "text/plain");
    } else {
        response.status = 404;
    }
}

// True when the fault is the whole answer.
bool GameServer::Parts::fail(const Fault& fault, const Request& request, httplib::Response& response)
{
    switch (fault.kind) {
    case Fault::Kind::delay: holdBack(std::stod(fault.value)); return false;
    case Fault::Kind::status: response.status = std::stoi(fault.value); break;
    case Fault::Kind::garbage: response.set_content("<html><body>It works!</body></html>", "text/html"); break;
    case Fault::Kind::error:
        response.set_content(fatalError(fault.value.empty() ? "GENERIC_ERROR" : fault.value, "fault"),
                             "application/json");
        break;
    case Fault::Kind::lose: // carries it out, but nobody hears of it
        // What the game has changed stays changed, so a client that tries again meets the new
        // state.
        route(request, response);
        response.body.clear();
        response.status = 502;
        break;
    case Fault::Kind::drop: // ends the connection after promising more
        // Promises 1,000 bytes, but the provider gives up at its first call without sending one.
        response.set_content_provider(1000, "application/json",
                                      [](std::size_t, std::size_t, httplib::DataSink&) { return false; });
        break;
    }
    return true;
}

// Waits on the clock from the options, not on real time: at 1,000 with a delay of 500 it ends when
// that clock shows 1,500, however long this takes. The clock is therefore called on request
// threads.
void GameServer::Parts::holdBack(double ms)
{
    const double until = options.now() + ms;
    // Raised before the wait, so a caller with its own clock can see that a request is held before
    // moving the clock on.
    ++delayed;
    while (options.now() < until && !stopping) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    --delayed;
}

GameServer::GameServer(Options options) : mParts(std::make_unique<Parts>(std::move(options)))
{
    // Before start, because requests can arrive as soon as the listener runs.
    mParts->owner = this;
    start();
}

// Destroying a std::thread that is still joinable would end the program.
GameServer::~GameServer() { stop(); }

int GameServer::port() const { return mParts->options.port; }

void GameServer::start()
{
    Parts& parts = *mParts;
    if (parts.listener) return;
    // Left true by an earlier stop, it would end each delay at once.
    parts.stopping = false;
    auto listener = std::make_unique<Listener>();
    listener->set_payload_max_length(BIGGEST_BODY);
    // Matches all paths, as route does the choosing. The reference to parts holds because stop
    // destroys the listener before Parts goes.
    listener->Get(".*", [&parts](const httplib::Request& request, httplib::Response& response) {
        parts.handle(request, "", response);
    });
    listener->Post(".*", [&parts](const httplib::Request& request, httplib::Response& response,
                                  const httplib::ContentReader& reader) {
        std::string body;
        // Returning false ends the reading once the body has grown past the limit. Such a request
        // gets 413 without reaching handle, so it is not logged.
        const bool isWhole = reader([&body](const char* data, std::size_t length) {
            body.append(data, length);
            return body.size() <= BIGGEST_BODY;
        });
        if (isWhole)
            parts.handle(request, body, response);
        else
            response.status = 413;
    });
    const int port = listener->bind(parts.options.host, parts.options.port);
    if (port <= 0)
        throw std::runtime_error("can't listen at " + parts.options.host + ":" + std::to_string(parts.options.port));
    // With port 0 the system may choose 40123; keeping that makes a later start ask for 40123
    // again.
    parts.options.port = port;
    // Handed over only after the bind, so a start that throws leaves the server stopped and can be
    // tried again.
    parts.listener = std::move(listener);
    // start then waits until the listener runs, so requests and a stop right afterwards find it
    // ready.
    parts.thread = std::thread([&parts] { parts.listener->listen_after_bind(); });
    while (!parts.listener->is_running()) std::this_thread::yield();
}

void GameServer::stop()
{
    if (!mParts->listener) return;
    // Set before the join, which would otherwise wait for held requests, perhaps for a clock that
    // only the blocked caller can move.
    mParts->stopping = true;
    mParts->listener->stop();
    mParts->thread.join();
    mParts->listener.reset();
}

int GameServer::delayedRequests() const { return mParts->delayed; }

void GameServer::control(const std::string& what, const Parameters& values)
{
    Game& game = mParts->game;
    if (what == "fail") {
        // Without values this adds one fault of kind "drop" for the pattern "*", with count and
        // every at 1.
        mParts->faults.add(
            RequestPattern(values.text("match", "*")), Fault::parse(values.text("kind", "drop"), values.text("value")),
            static_cast<int>(values.number("count").value_or(1)), static_cast<int>(values.number("every").value_or(1)));
    } else if (what == "heal") {
        mParts->faults.clear();
    } else if (what == "config") {
        game.configure([&](Configuration& configuration) {
            // Values are JSON, so a text needs its quotes: "5" gives a number, "\"5\"" a text.
            for (const auto& [name, value] : values) configuration.values.set(name, rt::Json::parse(value, name));
        });
    } else if (what == "allocate") {
        game.configure([&](Configuration& configuration) {
            // sendLogin uses these up: a count of 2 sends two logins to the new host, a negative
            // one has no end, and 0 or an empty host sends none.
            configuration.newAllocation = values.text("host");
            configuration.allocations = static_cast<int>(values.number("count").value_or(1));
        });
    } else if (what == "give") {
        game.changePlayer(values.text("player"), [&](Player& player) {
            // Only one thing is given: a quest goes before a place, a place before a count. The
            // count replaces the old one instead of adding to it, and giving an item a second
            // place overwrites its first.
            const std::string item = values.text("item"), place = values.text("at"), quest = values.text("quest");
            if (!quest.empty())
                player.quests[quest].complete = true;
            else if (!place.empty())
                player.buildings["given_" + item] = {item, place};
            else
                player.items[item] = values.number("count").value_or(1);
        });
    } else if (what == "newcomers") {
        game.configure([&](Configuration& configuration) {
            // A missing value means yes; anything but exactly "yes" means no.
            configuration.dressesNewcomers = values.text("dressed", "yes") == "yes";
            configuration.teachesNewcomers = values.text("taught", "yes") == "yes";
        });
    } else if (what == "session") {
        // Without a number this clears the setting, and logins report the player's own count
        // again.
        game.configure([&](Configuration& configuration) { configuration.session = values.number("number"); });
    } else {
        throw std::invalid_argument("unknown request '" + what +
                                    "', expected fail, heal, config, allocate, give, newcomers or session");
    }
}

} // namespace server
