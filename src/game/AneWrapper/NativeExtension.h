#pragma once

#include "game/utils/SessionEnd.h"

#include <memory>
#include <stdexcept>
#include <utility>

namespace game {

// Base of a native service's facade: holds the one implementation that the platform installs.
// Null where the platform has none. A facade without ALREADY_SET accepts a replacement.
template <class T>
class NativeExtension {
public:
    virtual ~NativeExtension() = default;

    static T* instance() { return installed().get(); }
    static void setInstance(std::unique_ptr<T> implementation)
    {
        if constexpr (requires { T::ALREADY_SET; })
            if (installed() && implementation) throw std::logic_error(T::ALREADY_SET);
        installed() = std::move(implementation);
        atSessionEnd(&NativeExtension::drop);
    }

private:
    static void drop() { installed().reset(); }
    static std::unique_ptr<T>& installed()
    {
        static std::unique_ptr<T> implementation;
        return implementation;
    }
};

} // namespace game
