#include "GameSide.h"
#include "Journey.h"

#include <iostream>

namespace {

// journey [--world DIR] [--shots DIR] FILE...
int playJourneys(int argc, char** argv)
{
    const rt::Path programs = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    journey::Places places{programs / "world", programs / "journeys"};
    std::vector<rt::Path> files;
    for (int i = 1; i < argc; ++i) {
        const std::string word = argv[i];
        if (word == "--world" && i + 1 < argc)
            places.world = argv[++i];
        else if (word == "--shots" && i + 1 < argc)
            places.shots = argv[++i];
        else
            files.emplace_back(word);
    }
    if (files.empty()) throw journey::Problem("usage: journey [--world DIR] [--shots DIR] FILE...");
    bool isGood = true;
    for (const rt::Path& file : files) {
        const bool held = journey::Journey(file, places).run();
        std::cout << (held ? "ok      " : "FAILED  ") << file.string() << std::endl;
        isGood = isGood && held;
    }
    return isGood ? 0 : 1;
}

} // namespace

int main(int argc, char** argv)
{
    try {
        if (argc < 3 || std::string(argv[1]) != "--wire") return playJourneys(argc, argv);
        // Started by a journey: the game's own process.
        journey::Wire wire(std::stoi(argv[2]));
        journey::GameSide(rt::Settings::read("", argc - 2, argv + 2), wire).run();
        return 0;
    } catch (const std::exception& error) {
        std::cerr << "journey: " << error.what() << "\n";
        return 1;
    }
}
