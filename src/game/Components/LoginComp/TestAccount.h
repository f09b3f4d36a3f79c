#pragma once

#include "runtime/Runtime.h"

namespace game {

// The account that machines of developers log in with.
struct TestAccount {
    static constexpr const char* USER_NAME = "test";
    static std::string password() { return rt::runtime().settings.text("testPassword", "1234"); }
};

} // namespace game
