#pragma once

#include "game/UIUtilities/IMovieClipContainer.h"

namespace game {

// A window of the quest details, made for one showing.
class IQuestDetailsWindow : public IMovieClipContainer {
public:
    virtual void deactivate() = 0;
};

} // namespace game
