#pragma once

#include "runtime/display/TextField.h"
#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class EntrySentence : public rt::Owner {
public:
    void activate(std::shared_ptr<rt::TextField>) {}
    void deactivate() {}
};

} // namespace game
