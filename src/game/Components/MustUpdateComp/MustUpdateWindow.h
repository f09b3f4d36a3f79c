#pragma once

#include "runtime/events/Owner.h"

#include <memory>

namespace game {

class KVNButton;

// Tells the player that this version can't go on, and leads to the store. Nothing closes it.
class MustUpdateWindow : public rt::Owner {
public:
    MustUpdateWindow(); // opens at once
    ~MustUpdateWindow() override;

private:
    std::unique_ptr<KVNButton> mUpdateButton;
};

} // namespace game
