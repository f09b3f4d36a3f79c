#pragma once

namespace game {

namespace astar {
class AstarPath;
}

// Marks the tiles of ways on the room's floor, for those who look for faults in them.
class PathMarkers {
public:
    static void show(const astar::AstarPath& path); // only where the configuration asks for it
    static void clear();
};

} // namespace game
