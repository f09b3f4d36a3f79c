#pragma once

namespace game {

// What the buy button of an energy bar does.
class IRenewableItemBalance {
public:
    virtual ~IRenewableItemBalance() = default;
    virtual void buyRequest() = 0;
};

} // namespace game
