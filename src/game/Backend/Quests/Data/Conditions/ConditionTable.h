#pragma once

#include "game/Backend/Quests/Data/Conditions/BaseCondition.h"

namespace game {

// Makes the condition that the element's "type" names; throws for an unknown one. The table is in
// the source file: one line a type.
std::unique_ptr<BaseCondition> makeCondition(const ConditionSource& source);

} // namespace game
