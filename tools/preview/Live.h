#pragma once

#include <string>

namespace rt {
class Settings;
}

// Shows the symbol in a window until that is closed; returns the program's exit code.
int showLive(const std::string& symbolOrFile, const rt::Settings& settings);
