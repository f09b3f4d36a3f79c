#pragma once

#include <optional>
#include <string>

namespace game {

// Counts down what is left of something today, by UTC. Kept with the player's data.
class DayCounter {
public:
    // No limit: there is always some left.
    explicit DayCounter(std::string name, std::optional<double> limit = std::nullopt)
        : mName(std::move(name)), mLimit(limit)
    {
    }
    double left() const;
    void decrease();
    void reset();

private:
    void store(double left) const;

    std::string mName;
    std::optional<double> mLimit;
};

} // namespace game
