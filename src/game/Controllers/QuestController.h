#pragma once

#include "runtime/events/Owner.h"

#include <string>

namespace game {

// Stand-in.
class QuestController : public rt::Owner {
public:
    void init() {}
    bool isQuestComplete(const std::string& questId) const { return false; }
};

} // namespace game
