#pragma once

#include "runtime/Runtime.h"
#include "runtime/data/Text.h"

#include <string>

namespace game {

inline std::string serverAddress() { return rt::runtime().settings.text("server", "http://127.0.0.1:8080"); }

// The text with "{server}" filled in: files that are written for any server don't know where it is.
inline std::string withServerAddress(std::string text, const std::string& server = serverAddress())
{
    return rt::replaceAll(std::move(text), "{server}", server);
}

} // namespace game
