#pragma once

#include "runtime/events/Owner.h"

namespace game {

// One of the interface's short animations. It runs from when it is made; ended early, it takes
// away what it shows.
class IAnimation : public rt::Owner {
public:
    virtual bool completed() const { return mCompleted; }

protected:
    void complete() { mCompleted = true; }

private:
    bool mCompleted = false;
};

} // namespace game
