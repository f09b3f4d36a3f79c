#pragma once

#include <string>
#include <vector>

namespace game {

class Quest;

// Daily quests that open together, once the quests before them are complete.
class Tier {
public:
    explicit Tier(std::vector<std::string> questIds) : mDepends(std::move(questIds)) {}

    void addQuests(Quest& quest) { mQuests.push_back(&quest); }
    const std::vector<Quest*>& quests() const { return mQuests; }
    const std::vector<std::string>& depends() const { return mDepends; }
    bool isAvailable() const;
    void activate() const;
    void deactivate() const; // its quests can't be played any more

private:
    std::vector<std::string> mDepends;
    std::vector<Quest*> mQuests;
};

} // namespace game
