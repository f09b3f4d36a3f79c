#pragma once

#include "runtime/events/Event.h"

namespace game {

// Events of fights for a boss room. Bosses can't be fought yet: nobody sends them.
struct BossesEvents {
    static constexpr const char* OBJECT_HEALTH_CHANGED = "OBJECT_HEALTH_CHANGED";
    static constexpr const char* OBJECT_DEPENDENCY_NOT_COMPLETE = "OBJECT_DEPENDENCY_NOT_COMPLETE";
    static constexpr const char* BOSS_COMPLETE = "BOSS_COMPLETE";
    static constexpr const char* BOSS_TIMEDOUT = "BOSS_TIMEDOUT";
};

// The player has won a boss room.
class BossCompleteEvent : public rt::Event {
public:
    explicit BossCompleteEvent(std::string bossRoomName)
        : Event(BossesEvents::BOSS_COMPLETE), mBossRoomName(std::move(bossRoomName))
    {
    }
    const std::string& bossRoomName() const { return mBossRoomName; }

private:
    std::string mBossRoomName;
};

} // namespace game
