#pragma once

#include "game/Call.h"
#include "http/Request.h"

#include <functional>
#include <map>
#include <mutex>

namespace server {

// The game endpoint: carries out commands one after another and answers each once.
class Game {
public:
    // The clock gives ms since 1970.
    Game(const rt::Path& dataFolder, World world, unsigned seed, std::function<double()> clock);

    // The JSON text to answer with.
    std::string answer(const Request& request);

    // For journeys and development.
    void configure(const std::function<void(Configuration&)>& change);
    // Changes the newest player, or the named one.
    void changePlayer(const std::string& name, const std::function<void(Player&)>& change);

private:
    Credentials checkPassword(const Request& request);
    bool mayGuess(const std::string& guesser, double now);
    bool mayRegister(const std::string& address, double now);
    void carryOut(Call& call, const Command& command, bool isCombined);

    const std::function<double()> mClock; // read while locked: what is carried out later is never earlier
    std::mutex mMutex;
    struct Guesses {
        int wrong = 0;
        double next = 0; // the next one is looked at from then on
    };
    std::map<std::string, Guesses> mGuesses;      // by account and address: nobody locks others out
    std::map<std::string, double> mRegistrations; // by address: when all its places are free again
    Store mStore;
    World mWorld;
    Configuration mConfiguration;
    std::mt19937 mRandom;
};

// The commands of a combined one, in order.
std::vector<Command> combinedCommands(const Command& command);
std::string fatalError(const std::string& code, const std::string& about);

} // namespace server
