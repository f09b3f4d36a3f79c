/*
 * Answers a call for help or checks the options, then builds the runtime from the settings, the
 * window and the session, and runs the frame loop. When that run is over, frames go on unseen
 * until the session may end. An exception that reaches main is reported and gives exit code 1.
 */
#include "Options.h"
#include "game/GameSession.h"
#include "runtime/Runtime.h"
#include "runtime/window/FrameLoop.h"
#include "runtime/window/MakeRuntime.h"
#include "runtime/window/Window.h"

#include <cstdlib>
#include <exception>
#include <iostream>

namespace {

// Beside the player's other settings, unless SETTINGS names another file.
std::string settingsFile()
{
    if (const char* file = std::getenv("SETTINGS")) return file;
    const char* home = std::getenv("HOME");
    // Without HOME the name is empty, and Settings::read then skips the file.
    return home ? std::string(home) + "/.config/isometric-adventure/settings" : "";
}

constexpr const char* USAGE =
    "usage: game [--NAME VALUE]...\n"
    "Plays the game. Lines NAME=VALUE in ~/.config/isometric-adventure/settings do the same.\n";

} // namespace

int main(int argc, char** argv)
{
    try {
        if (rt::asksForHelp(argc, argv)) {
            std::cout << USAGE << rt::describe(OPTIONS);
            return 0;
        }
        rt::checkCommandLine(argc, argv, OPTIONS);
        // The check has to come first, as Settings::read accepts unknown names silently.
        const auto runtime = rt::makeRuntime(rt::Settings::read(settingsFile(), argc, argv));
        rt::FrameLoop frames(*runtime, rt::openWindow(*runtime));
        // Declared last, so it is destroyed first, while the loop and the runtime still exist.
        const game::GameSession session;
        frames.run();
        frames.runUnseen([&session] { return session.mayEnd(); });
    } catch (const std::exception& error) {
        std::cerr << "The game can't start: " << error.what() << "\n";
        return 1;
    }
}
