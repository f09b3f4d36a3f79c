#pragma once

namespace game {

// What the buy button of a currency's balance does.
class IItemBalance {
public:
    virtual ~IItemBalance() = default;
    virtual void buyRequest() = 0;
};

} // namespace game
