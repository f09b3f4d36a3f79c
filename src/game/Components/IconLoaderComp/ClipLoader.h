#pragma once

#include <memory>
#include <string>

namespace rt {
class DisplayObjectContainer;
}

namespace game {

// Puts a picture of the content network, as large as the window wants it, in place of what the holder shows; when
// it can't be loaded, that stays. `error` is reported then, unless it is empty.
void loadClipInto(const std::shared_ptr<rt::DisplayObjectContainer>& holder, const std::string& path,
                  const std::string& error = "");

} // namespace game
