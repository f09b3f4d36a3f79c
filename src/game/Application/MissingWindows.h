#pragma once

#include "game/Events/WindowOpenEvent.h"

#include <algorithm>
#include <string_view>
#include <vector>

namespace game {

// Events that no window answers yet. Buttons that raise them can't be pressed: whoever adds a
// window takes its line away.
inline const std::vector<std::string_view> MISSING_WINDOWS = {
    WindowOpenEvent::ON_NEWS_WINDOW_OPEN,
};

inline bool isWindowMissing(std::string_view openEvent)
{
    return std::ranges::find(MISSING_WINDOWS, openEvent) != MISSING_WINDOWS.end();
}

} // namespace game
