#pragma once

#include <stdexcept>
#include <string>

namespace game::astar {

// A path request that can't be searched.
class AstarError : public std::runtime_error {
public:
    explicit AstarError(const std::string& message, int number = 0) : runtime_error(message), mNumber(number) {}
    std::string toString() const { return "AStarError[" + std::to_string(mNumber) + "] message: " + what(); }

private:
    int mNumber;
};

} // namespace game::astar
