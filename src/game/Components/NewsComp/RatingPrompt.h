#pragma once

#include "runtime/data/Json.h"

#include <memory>
#include <string>

namespace game {

class Reward;

// Asks players who like the game to say so elsewhere, now and then. The device remembers the answer.
class RatingPrompt {
public:
    explicit RatingPrompt(const rt::Json& settings); // lives as long
    ~RatingPrompt();

    bool isDue(int sessionCount) const;
    void answer(const std::string& answer); // "rate", "later" or "wontrate"

private:
    bool isAskedAgain(const std::string& state) const;
    void rate();
    void grantReward();

    const rt::Json& mSettings;
    std::unique_ptr<Reward> mReward; // on its way
};

} // namespace game
