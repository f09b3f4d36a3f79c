#pragma once

#include "game/Backend/Items/Data/ItemCount.h"
#include "runtime/events/Event.h"

namespace game {

class ItemData;

// Events of attacks on other players, which don't exist yet: nobody sends them.
struct RivalEvents {
    static constexpr const char* RIVAL_ATTACK_RESULT = "RIVAL_ATTACK_RESULT";
    static constexpr const char* RIVALS_LIST_READY = "RIVALS_LIST_READY";
    static constexpr const char* RIVAL_IS_OUT_OF_LIFE = "RIVAL_IS_OUT_OF_LIFE";
};

// How an attack on another player has gone.
struct AttackResult {
    std::string targetUser;
    unsigned targetUserLevel = 0;
    unsigned targetUserNeighboursCount = 0;
    bool won = false;
    unsigned neighbourAttack = 0;
    unsigned neighbourDefense = 0;
    std::vector<ItemCount> rewards;
    std::vector<const ItemData*> bestAttackItems;
    std::vector<const ItemData*> bestDefenseItems;
};

class IRivalsAttackResultEvent {
public:
    virtual ~IRivalsAttackResultEvent() = default;
    virtual const AttackResult& result() const = 0;
};

class RivalAttackResultEvent : public rt::Event, public IRivalsAttackResultEvent {
public:
    // `bestItemsUsed`: lists of item ids under "attack" and "defense". `callback`: what the attack
    // was for, {"attackType", "roomName"}.
    RivalAttackResultEvent(AttackResult result, const rt::Json& bestItemsUsed, rt::Json callback);

    const AttackResult& result() const override { return mResult; }
    const rt::Json& callback() const { return mCallback; }

    // One quest condition counts an attack, not all.
    bool didProcessForQuest() const { return mDidProcessForQuest; }
    void markProcessedByQuest() { mDidProcessForQuest = true; }

private:
    AttackResult mResult;
    rt::Json mCallback;
    bool mDidProcessForQuest = false;
};

} // namespace game
