#pragma once

#include "Wire.h"

#include <atomic>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <sys/types.h>
#include <vector>

namespace journey {

// The real game in a process of its own, played through a wire.
class GameProcess {
public:
    using Settings = std::map<std::string, std::string>;
    struct Listener {
        std::function<void(const std::string& type)> event; // on the game's event bus
        std::function<void(const std::string& line)> log;
        std::function<void(double ms)> clock; // time since the game's start
        std::function<int()> delayedRequests; // those that the game need not wait for
    };

    GameProcess(const Settings& settings, Listener listener);
    ~GameProcess(); // ends it at once

    // One request to the game's side. Throws Problem with its words, or when the game is gone.
    rt::Json ask(std::vector<rt::Json> request);
    bool isRunning() const { return mProcess > 0; }
    void end(); // in order. Throws Problem when it fails at that
    void kill();
    void interrupt(); // the same from another thread, in the middle of a request
    bool wasKilled() const { return mWasKilled; }

private:
    void collect();

    Listener mListener;
    std::unique_ptr<Wire> mWire;
    std::atomic<pid_t> mProcess = 0;
    std::string mEnding;
    bool mWasKilled = false;
};

} // namespace journey
