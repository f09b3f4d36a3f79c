#pragma once

#include "runtime/Runtime.h"

namespace game {

// The account that machines of developers log in with.
struct TestAccount {
    static constexpr const char* USER_NAME = "test";
    static std::string password() { return rt::runtime().settings.text("testPassword", "1234"); }
};

// Sent where a registration needs an address and the player gave none.
inline constexpr const char* PLACEHOLDER_EMAIL = "device@example.com";

} // namespace game
