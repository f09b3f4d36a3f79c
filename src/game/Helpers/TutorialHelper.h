#pragma once

namespace game {

// Stand-in.
class TutorialHelper {
public:
    static bool isTutorialComplete();
};

} // namespace game
