#pragma once

#include "game/Call.h"
#include "http/Request.h"

#include <functional>
#include <map>
#include <mutex>

namespace server {

// Too many wrong passwords for one account in a short time.
class TooManyGuesses : public std::runtime_error {
public:
    TooManyGuesses() : std::runtime_error("too many wrong passwords, try again later") {}
};

// The game endpoint: carries out commands one after another and answers each once.
class Game {
public:
    Game(const rt::Path& dataFolder, World world, unsigned seed);

    // The JSON text to answer with. Throws TooManyGuesses.
    std::string answer(const Request& request, double now);

    // For journeys and development.
    void configure(const std::function<void(Configuration&)>& change);
    // Changes the newest player, or the named one.
    void changePlayer(const std::string& name, const std::function<void(Player&)>& change);

private:
    Credentials checkPassword(const Command& command, double now);
    void countGuess(const std::string& name, double now);
    void carryOut(Call& call, const Command& command, bool isCombined);

    std::mutex mMutex;
    struct Guesses {
        int wrong = 0;
        double next = 0; // the next one is looked at from then on
    };
    std::map<std::string, Guesses> mGuesses; // by account
    Store mStore;
    World mWorld;
    Configuration mConfiguration;
    std::mt19937 mRandom;
};

// The commands of a combined one, in order.
std::vector<Command> combinedCommands(const Command& command);
std::string fatalError(const std::string& code, const std::string& about);

} // namespace server
