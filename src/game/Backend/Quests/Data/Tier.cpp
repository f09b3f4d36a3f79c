/*
 * Opens a tier once the quests manager finds its required quests complete, and locks or unlocks
 * its quests by setting their flag.
 */
#include "game/Backend/Quests/Data/Tier.h"

#include "game/Backend/Core.h"
#include "game/Backend/Quests/Data/Quest.h"
#include "game/Backend/Quests/QuestsManager.h"

namespace game {

bool Tier::isAvailable() const { return Core::quests()->areComplete(mDepends); }

void Tier::activate() const
{
    for (Quest* quest : mQuests) quest->setTierLock(false);
}

void Tier::deactivate() const
{
    for (Quest* quest : mQuests) quest->setTierLock(true);
}

} // namespace game
