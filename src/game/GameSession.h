#pragma once

#include "runtime/events/Owner.h"
#include "runtime/files/FolderLock.h"

#include <memory>

namespace game {

class QW_Mobile;

// One run of the game on the current runtime: starts when made, and leaves nothing behind. Throws
// when it can't start.
class GameSession : public rt::Owner {
public:
    GameSession();
    ~GameSession() override;

    // After the player has quit: the server has heard all that he did, or doesn't answer.
    bool mayEnd() const;

private:
    void onExiting();

    rt::FolderLock mStorage; // two runs over one storage would each make an account
    std::shared_ptr<QW_Mobile> mEntry;
    double mExitTime = 0;
};

} // namespace game
