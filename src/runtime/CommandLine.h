#pragma once

#include <span>
#include <string>

namespace rt {

// What a program takes on its command line, as "--name value".
struct CommandLineOption {
    std::string names; // parted by blanks; "service.*" stands for all that begin so
    std::string value; // none: a switch; in brackets when it can be left out
    std::string meaning;
};

bool asksForHelp(int argc, char** argv); // with --help
std::string describe(std::span<const CommandLineOption> options);
// Throws std::invalid_argument for an unknown option, or one without its value.
void checkCommandLine(int argc, char** argv, std::span<const CommandLineOption> options);

} // namespace rt
