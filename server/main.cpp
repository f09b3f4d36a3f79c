#include "GameServer.h"

#include "runtime/Settings.h"
#include "runtime/loop/Log.h"

#include <csignal>
#include <iostream>
#include <malloc.h>

// gameserver --port N --content DIR --data DIR [--host ADDRESS] [--log FILE] [--control] [--test-purchases]
//            [--reward-letters TABLE]
int main(int argc, char** argv)
{
    mallopt(M_MMAP_THRESHOLD, 1 << 20); // what hashing a password takes is given back at once
    try {
        const rt::Settings settings = rt::Settings::read("", argc, argv);
        server::Options options;
        options.host = settings.text("host", options.host);
        options.port = static_cast<int>(settings.number("port", 8080));
        options.content = settings.text("content", "build/world/cdn");
        options.data = settings.text("data", "server-data");
        options.log = settings.text("log");
        options.control = settings.flag("control");
        options.takesTestPurchases = settings.flag("test-purchases");
        options.rewardLetters = settings.text("reward-letters", options.rewardLetters);

        sigset_t endings;
        sigemptyset(&endings);
        sigaddset(&endings, SIGINT);
        sigaddset(&endings, SIGTERM);
        pthread_sigmask(SIG_BLOCK, &endings, nullptr); // inherited by the server's threads
        const server::GameServer server(std::move(options));
        rt::log("game server at port " + std::to_string(server.port()));
        int received = 0;
        sigwait(&endings, &received);
        return 0;
    } catch (const std::exception& error) {
        std::cerr << "gameserver: " << error.what() << "\n";
        return 1;
    }
}
