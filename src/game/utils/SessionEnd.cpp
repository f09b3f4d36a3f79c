/*
 * Keeps a list of clean-up functions and runs it empty from the back.
 */
#include "game/utils/SessionEnd.h"

#include <algorithm>
#include <vector>

namespace game {
namespace {

std::vector<void (*)()>& endings()
{
    static std::vector<void (*)()> list; // oldest first
    return list;
}

} // namespace

void atSessionEnd(void (*drop)())
{
    if (std::ranges::find(endings(), drop) == endings().end()) endings().push_back(drop);
}

void endSession()
{
    while (!endings().empty()) {
        // Taken off before the call, so that a function may itself call atSessionEnd(); what it
        // adds runs next.
        const auto drop = endings().back();
        endings().pop_back();
        drop();
    }
}

} // namespace game
