#pragma once

#include <functional>
#include <string>

namespace game {

// Asks whether a building goes into storage.
class MoveToStorageWindow {
public:
    // Called once it has closed.
    static void Activate(const std::string& itemId, std::function<void()> onAccept,
                         std::function<void()> onDismiss = nullptr);
};

} // namespace game
