#pragma once

#include "game/Events/TutorialCompleteEvent.h"
#include "game/utils/GlobalEvents.h"

namespace game {

// Stand-in.
class ScriptsController : public rt::Owner {
public:
    void init() {}
    // No script has steps yet: each is over at once.
    bool runScript(const std::string& name)
    {
        if (name == "tutorial") GlobalEvents::dispatchEvent(TutorialCompleteEvent());
        return true;
    }
};

} // namespace game
