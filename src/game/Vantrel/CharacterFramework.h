#pragma once

namespace game {

// Starts and ends what all characters share.
class CharacterFramework {
public:
    static void init();  // once there is a renderer
    static void reset(); // when nobody draws characters any more
};

} // namespace game
