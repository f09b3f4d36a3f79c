#pragma once

namespace game {

// One run of the game keeps much that is reached by static names. Whoever makes such a thing says
// here how it ends: then GameSession ends them all, the newest first, and the next run begins anew.
void atSessionEnd(void (*drop)()); // counts once, however often it is said
void endSession();

} // namespace game
