#pragma once

namespace game {

// Whether the player has learned the game; kept with the player's data on the server.
class TutorialHelper {
public:
    static bool isTutorialComplete();
    static void setTutorialComplete();
};

} // namespace game
