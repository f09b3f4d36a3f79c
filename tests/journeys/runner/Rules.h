#pragma once

#include "runtime/files/Files.h"

namespace journey {

// Makes a content network that is like `content`, with the numbers that the file `rules` sets.
// Nobody who tunes the world has to mend a journey then. Throws Problem when the world has no
// such number.
void applyRules(const rt::Path& rules, const rt::Path& content, const rt::Path& target);

} // namespace journey
