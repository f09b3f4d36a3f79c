#pragma once

#include "game/UIUtilities/IMovieClipContainer.h"

#include <string>

namespace game {

// What the world map asks of its logic.
class IMap : public IMovieClipContainer {
public:
    virtual void closeNavigationWindow() = 0;
    virtual void navigateToRoom(const std::string& roomName) = 0;
};

} // namespace game
