#pragma once

#include "runtime/events/Event.h"

namespace game {

class LevelData;

class UserLevelEvents {
public:
    static constexpr const char* LEVEL_UP_EVENT = "LEVEL_UP_EVENT";
};

// The player has reached a level, maybe past others.
class UserLevelUpEvent : public rt::Event {
public:
    explicit UserLevelUpEvent(const LevelData& levelData)
        : Event(UserLevelEvents::LEVEL_UP_EVENT), mLevelData(&levelData)
    {
    }
    const LevelData& levelData() const { return *mLevelData; }

private:
    const LevelData* mLevelData;
};

} // namespace game
