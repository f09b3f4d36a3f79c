/*
 * Runs the game server until SIGINT or SIGTERM arrives. main answers a call for help first, then
 * blocks both signals, builds the server from what readOptions returns and sleeps. Whatever is
 * thrown on the way ends in one handler, which prints it and picks the exit code.
 */
#include "GameServer.h"
#include "game/Store.h"

#include "runtime/CommandLine.h"
#include "runtime/Settings.h"
#include "runtime/data/Text.h"
#include "runtime/loop/Log.h"

#include <algorithm>
#include <csignal>
#include <iostream>
#include <malloc.h>

namespace {

constexpr int DAMAGED_PLAYERS = 3; // exit code: `play` says what to do

// The check of the command line and the help text share this table, so an option that readOptions
// takes needs its row here.
const rt::CommandLineOption KNOWN[] = {
    {"port", "N", "where it listens (8080)"},
    {"host", "ADDRESS", "to whom; else to this machine alone"},
    {"content", "DIR", "the packed world's files for download (build/world/cdn)"},
    {"data", "DIR", "where players are kept (server-data)"},
    {"log", "FILE", "one line a request"},
    {"control", "", "opens /control/..., which makes it fail or gives players items"},
    {"newcomers", "N",
     "who may register within an hour from one address (" + rt::numberToText(server::Options().newcomersAnHour) +
         "); others come back later"},
    {"test-purchases", "", "pays out what the game's billing stand-ins have sold"},
    {"reward-letters", "TABLE", "with which the game signs what an advertisement has earned; else none is paid"},
};

server::Options readOptions(int argc, char** argv)
{
    rt::checkCommandLine(argc, argv, KNOWN);
    const rt::Settings settings = rt::Settings::read("", argc, argv);
    server::Options options;
    options.host = settings.text("host", options.host);
    // Checked as a double, before the cast could overflow. 0 and 65535 pass, and a fraction is
    // cut: 8080.5 gives 8080.
    const double port = settings.number("port", 8080);
    if (port < 0 || port > 65535) throw std::invalid_argument("no port has the number " + settings.text("port"));
    options.port = static_cast<int>(port);
    options.content = settings.text("content", "build/world/cdn");
    options.data = settings.text("data", "server-data");
    options.log = settings.text("log");
    options.control = settings.flag("control");
    // Without the option the default stays; a negative number counts as 0.
    options.newcomersAnHour = std::max(0.0, settings.number("newcomers", options.newcomersAnHour));
    options.takesTestPurchases = settings.flag("test-purchases");
    options.rewardLetters = settings.text("reward-letters");
    return options;
}

} // namespace

int main(int argc, char** argv)
{
    // Blocks from 1 MiB up get a mapping of their own, which free returns to the system. Setting
    // the threshold also stops glibc from raising it by itself after large blocks are freed.
    mallopt(M_MMAP_THRESHOLD, 1 << 20); // what hashing a password takes is given back at once
    try {
        if (rt::asksForHelp(argc, argv)) {
            std::cout << "usage: gameserver [OPTION]...\nServes the game and its content.\n" << rt::describe(KNOWN);
            return 0;
        }
        sigset_t endings;
        sigemptyset(&endings);
        sigaddset(&endings, SIGINT);
        sigaddset(&endings, SIGTERM);
        // This has to come before the server starts its threads: one that left the signals open
        // could take them, and the process would end without cleaning up. A signal that comes
        // during the start stays pending until sigwait fetches it.
        pthread_sigmask(SIG_BLOCK, &endings, nullptr); // inherited by the server's threads
        const server::GameServer server(readOptions(argc, argv));
        rt::log("game server at port " + std::to_string(server.port()));
        int received = 0;
        // Returning after this destroys the server in the ordinary way.
        sigwait(&endings, &received);
        return 0;
    } catch (const std::exception& error) {
        std::cerr << "gameserver: " << error.what() << "\n";
        return dynamic_cast<const server::DamagedStore*>(&error) ? DAMAGED_PLAYERS : 1;
    }
}
