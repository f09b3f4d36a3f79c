#pragma once

#include "game/Backend/PHPCommand.h"

namespace game {

// The one way to the game server. Commands go one after another, and every element of a
// reply is handled by the manager it names (see ReplyTable) before the next command leaves.
class PHPLayer {
public:
    // Without the queue, a command leaves at once.
    static void fetchUrl(PHPCommand command, bool useQueue = true);

    // Commands between the two travel together, so that one action of the player takes effect
    // as a whole. Pairs may be nested; the outermost counts.
    static void beginTransaction();
    static void endTransaction();

    // Commands that leave when the one under way is answered: what its answer tells of the player's
    // state is then older than the game's own.
    static bool hasWaiting();
    static bool isSending(); // false also when the line was given up

    // After a fatal error: no further command leaves until the application ends.
    static void clearAllDueToError();

    static void reset(); // as at the application's start, for tests that start it again
};

// Opens a transaction and closes it at the end of the scope, also when something throws.
class Transaction {
public:
    Transaction() { PHPLayer::beginTransaction(); }
    ~Transaction();
    Transaction(const Transaction&) = delete;
    Transaction& operator=(const Transaction&) = delete;
};

} // namespace game
