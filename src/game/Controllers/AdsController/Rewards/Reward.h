#pragma once

#include "runtime/data/Json.h"
#include "runtime/events/Owner.h"

#include <functional>

namespace game {

// What was promised for something that the player did outside the game. The server grants it.
class Reward : public rt::Owner {
public:
    using Answer = std::function<void()>;

    explicit Reward(rt::Json params) : mParams(std::move(params)) {}
    // One attempt. Calls one of the two when the server has answered, and neither when it never does.
    virtual void reward(Answer onSuccess, Answer onFailed) = 0;

protected:
    rt::Json mParams;
};

} // namespace game
