#pragma once

#include <memory>

namespace rt {

// Base of everything that receives callbacks. A callback names its owner and is
// dropped, never called, once the owner is gone.
class Owner {
public:
    Owner() = default;
    Owner(const Owner&) {}
    Owner& operator=(const Owner&) { return *this; }

    std::weak_ptr<const void> life() const
    {
        if (!mLife) mLife = std::make_shared<char>();
        return mLife;
    }

protected:
    virtual ~Owner() = default;
    // For those that others may still hold: every callback so far is dropped now.
    void endLife() { mLife.reset(); }

private:
    mutable std::shared_ptr<const void> mLife;
};

} // namespace rt
