#pragma once

#include "game/Backend/Quests/Data/Quest.h"

#include <map>

namespace rt {
class Json;
}

namespace game {

// When each daily quest can be played, by quest id. Of several windows the earliest that isn't
// over counts. `times`: a list of {"start", "end", "quests"}; `now`: the server's time.
std::map<std::string, QuestWindow> readDailyWindows(const rt::Json& times, double now);

} // namespace game
