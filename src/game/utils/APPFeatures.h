#pragma once

#include "runtime/data/Json.h"

namespace game {

// Switches that are fixed for a build.
class APPFeatures {
public:
    static constexpr bool useNewRendering = true;

    static void init(rt::Json features) { list() = std::move(features); }
    // On unless the list says otherwise.
    static bool on(std::string_view name) { return list()[name].asBool(true); }
    static bool off(std::string_view name) { return !on(name); }

private:
    static rt::Json& list()
    {
        static rt::Json features;
        return features;
    }
};

} // namespace game
