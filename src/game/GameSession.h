#pragma once

#include "runtime/files/FolderLock.h"

#include <memory>

namespace game {

class QW_Mobile;

// One run of the game on the current runtime: starts when made, and leaves nothing behind. Throws
// when it can't start.
class GameSession {
public:
    GameSession();
    ~GameSession();

private:
    rt::FolderLock mStorage; // two runs over one storage would each make an account
    std::shared_ptr<QW_Mobile> mEntry;
};

} // namespace game
