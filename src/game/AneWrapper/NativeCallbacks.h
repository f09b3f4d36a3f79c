#pragma once

#include <functional>

namespace game {

using AdCallback = std::function<void()>;
using AdClosedCallback = std::function<void(int amount)>; // of the network's currency, just credited; 0: none

} // namespace game
