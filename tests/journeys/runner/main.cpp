/*
 * Runs in one of two roles, chosen by the first argument. As the player's tool it reads options,
 * plays each named file in turn and prints a verdict for it; started with --wire it is the game's
 * process, which talks to its journey over the socket number that follows. Exceptions from both
 * roles end in main as a message and exit code 1.
 */
#include "GameSide.h"
#include "Journey.h"

#include <iostream>

namespace {

constexpr const char* USAGE = "usage: journey [--world DIR] [--shots DIR] [--rules FILE] FILE...\n"
                              "Plays the game off screen, as the files say; - stands for lines that are typed.\n"
                              "  --world DIR  the packed world; else the one beside this program\n"
                              "  --shots DIR  for pictures\n"
                              "  --rules FILE  numbers in place of the world's; else tests/journeys/rules.json\n";

int playJourneys(int argc, char** argv)
{
    // Asks the system where the program lies, so the defaults don't depend on the folder it was
    // started from.
    const rt::Path programs = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    journey::Places places{programs / "world", programs / "journeys", JOURNEY_RULES};
    std::vector<rt::Path> files;
    for (int i = 1; i < argc; ++i) {
        const std::string word = argv[i];
        if (word == "--help") {
            std::cout << USAGE;
            return 0;
        }
        // An option that stands last has no value, matches none of these branches and ends in the
        // one that throws. A single - counts as a file.
        if (word == "--world" && i + 1 < argc)
            places.world = argv[++i];
        else if (word == "--shots" && i + 1 < argc)
            places.shots = argv[++i];
        else if (word == "--rules" && i + 1 < argc)
            places.rules = argv[++i];
        else if (word.starts_with("--"))
            throw journey::Problem("unknown option '" + word + "', or its value is missing\n" + USAGE);
        else
            files.emplace_back(word);
    }
    if (files.empty()) throw journey::Problem(std::string("no journey is named\n") + USAGE);
    bool isGood = true;
    for (const rt::Path& file : files) {
        const bool held = journey::Journey(file, places).run();
        std::cout << (held ? "ok      " : "FAILED  ") << file.string() << std::endl;
        // A journey that fails doesn't stop the later ones, but the exit code remembers it. An
        // exception from run does end them all.
        isGood = isGood && held;
    }
    return isGood ? 0 : 1;
}

} // namespace

int main(int argc, char** argv)
{
    try {
        // The count is checked first, so that argv[1] and argv[2] exist below.
        if (argc < 3 || std::string(argv[1]) != "--wire") return playJourneys(argc, argv);
        // Started by a journey: the game's own process.
        journey::Wire wire(std::stoi(argv[2]));
        // The arguments passed on begin with the socket number, in the place where a program's
        // name usually stands.
        journey::GameSide(rt::Settings::read("", argc - 2, argv + 2), wire).run();
        return 0;
    } catch (const std::exception& error) {
        std::cerr << "journey: " << error.what() << "\n";
        return 1;
    }
}
