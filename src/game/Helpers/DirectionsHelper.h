#pragma once

#include <stdexcept>
#include <string>

namespace game {

class DirectionsHelper {
public:
    // The way a building faces after it is turned once.
    static std::string getNextDir(const std::string& dir)
    {
        if (dir == "n" || dir == "s") return "e";
        if (dir == "e" || dir == "w") return "s";
        throw std::invalid_argument("unknown direction");
    }
};

} // namespace game
