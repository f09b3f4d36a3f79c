#pragma once

#include "runtime/events/Owner.h"

#include <string>

namespace game {

// Stand-in.
class GoogleNativeStoreManager : public rt::Owner {
public:
    explicit GoogleNativeStoreManager(const std::string&) {}
};

} // namespace game
