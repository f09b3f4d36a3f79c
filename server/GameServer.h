#pragma once

#include "http/Faults.h"
#include "http/Request.h"
#include "runtime/files/Files.h"

#include <functional>
#include <memory>
#include <string>

namespace server {

struct Options {
    std::string host = "127.0.0.1";
    int port = 0; // 0: any free one
    rt::Path content;
    rt::Path data;
    std::string log; // file; empty: none
    bool control = false;
    double newcomersAnHour = 1000;   // from one address; all others are asked to come back later
    bool takesTestPurchases = false; // pays out what the billing stand-ins have sold
    std::string rewardLetters;       // the game's setting of that name; empty: advertisements pay nothing
    unsigned seed = 0;               // of everything random in the game; 0: a different one each time
    std::function<double()> now;     // ms since 1970; empty: the system's clock
    std::function<void(const Request&, int status)> onRequest; // called on the server's threads
};

// Game, content and report server in one; runs beside the caller until it is destroyed.
class GameServer {
public:
    explicit GameServer(Options options); // throws std::runtime_error
    ~GameServer();

    int port() const;
    void start(); // after stop(): on the same port
    void stop();

    // Development and journeys: "fail", "heal", "config", "allocate" or "give" with their values.
    // Throws std::invalid_argument.
    void control(const std::string& what, const Parameters& values);
    int delayedRequests() const; // held back by a fault until the clock has moved on

private:
    struct Parts;
    std::unique_ptr<Parts> mParts;
};

} // namespace server
