#pragma once

#include <memory>

namespace game {

class QW_Mobile;

// One run of the game on the current runtime: starts when made, and leaves nothing behind.
class GameSession {
public:
    GameSession();
    ~GameSession();

private:
    std::shared_ptr<QW_Mobile> mEntry;
};

} // namespace game
