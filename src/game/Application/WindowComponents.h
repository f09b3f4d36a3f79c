#pragma once

#include "runtime/display/DisplayObjectContainer.h"

#include <memory>
#include <vector>

namespace game {

// The windows of the game: each waits for the event that opens it.
class WindowComponents {
public:
    WindowComponents(std::shared_ptr<rt::Sprite> textLayer);

private:
    std::vector<std::shared_ptr<void>> mComponents;
};

} // namespace game
