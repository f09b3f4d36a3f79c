#pragma once

#include "GameProcess.h"
#include "GameServer.h"
#include "Words.h"

#include <atomic>
#include <mutex>
#include <optional>

namespace journey {

struct Places {
    rt::Path world; // packed: "package" and "cdn"
    rt::Path shots; // where pictures go
    rt::Path rules; // numbers that journeys have of their own
};

// Plays one journey file: the real game against a server of its own, with storage of its own.
class Journey {
public:
    Journey(rt::Path file, Places places);
    ~Journey();

    bool run(); // says on standard error what went wrong

private:
    // Nothing when a condition holds, else what was there instead.
    using Otherwise = std::optional<std::string>;
    struct Command {
        const char* name;
        std::function<void(Journey&, Words&)> run;
    };
    struct Condition {
        const char* name;
        Otherwise (Journey::*check)(Words&);
    };
    static const std::vector<Command>& commands();
    static const std::vector<Condition>& conditions();

    struct Line {
        int number;
        std::string text;
    };
    using Lines = std::vector<Line>;
    bool runTyped(); // from the standard input, on past what fails
    bool runLines(Lines::const_iterator line, Lines::const_iterator end);
    void runLine(const std::string& line);
    Otherwise check(Words words);
    void report(int lineNumber, const std::string& line, const std::string& problem);

    // Commands.
    void start(Words& words);
    void play(const char* name, Words& words); // by the hands in the game
    void restart(Words& words);
    void kill(Words& words);
    void step(Words& words);
    void wander(Words& words);
    void follow(Words& words);
    void wheel(Words& words);
    void away(Words& words);
    void wait(Words& words);
    void expect(Words& words);
    void forget(Words& words);
    void fail(Words& words);
    void server(Words& words);
    void storage(Words& words);
    void shot(Words& words);
    void tree(Words& words);
    void cores(Words& words);

    // Conditions.
    Otherwise clip(Words& words);
    Otherwise text(Words& words);
    Otherwise request(Words& words);
    Otherwise event(Words& words);
    Otherwise log(Words& words);
    Otherwise file(Words& words);
    Otherwise opened(Words& words);
    Otherwise ended(Words& words);
    Otherwise called(Words& words);

    void launch();
    std::size_t countDeeds();         // different ones that the server has heard of
    server::GameServer& gameServer(); // from the first line on that needs it
    void startServer();
    void startServerOn(const std::string& changes); // of the world, with the same players and address
    GameProcess& game();

    rt::Path mFile;
    Places mPlaces;
    rt::Path mFolder; // storage of game and server
    GameProcess::Settings mSettings;
    std::unique_ptr<GameProcess> mGame;
    int mStarts = 0;

    std::atomic<double> mNow; // the one clock of game and server, ms since 1970
    double mStarted = 0;      // when the game was started, on that clock
    std::vector<std::string> mEvents, mLog;
    bool mIsWaiting = false; // a wait uses up the event, request or line that it found

    std::mutex mMutex; // guards the requests: the server's threads report them
    std::vector<server::Request> mRequests, mAllRequests;
    server::Options mServerOptions;
    std::unique_ptr<server::GameServer> mServer; // last: ends before what its threads use
};

} // namespace journey
