#include "game/Storage/LocalResourcesManager2.h"

#include "runtime/Runtime.h"

#include <algorithm>

namespace game {

LocalResourcesManager2::LocalResourcesManager2() : mRoot(rt::runtime().folders.package / "assets" / "Resources") {}

std::optional<rt::Bytes> LocalResourcesManager2::getResource(const std::string& key) const
{
    const std::size_t start = std::min(key.find_first_not_of('/'), key.size());
    const auto file = rt::inside(mRoot, std::string_view(key).substr(start));
    return file ? rt::readFile(*file) : std::nullopt;
}

} // namespace game
