#pragma once

#include "runtime/Runtime.h"
#include "runtime/data/Text.h"

#include <string>

namespace game {

// The text with "{server}" filled in: files that ship with the game don't know where it is.
inline std::string withServerAddress(std::string text)
{
    return rt::replaceAll(std::move(text), "{server}", rt::runtime().settings.text("server", "http://127.0.0.1:8080"));
}

} // namespace game
