#include "World.h"

#include <stdexcept>

namespace worldpack {
namespace {

Product copy(const World& world, const std::string& source, const std::string& target)
{
    const rt::Path file = world.folder() / source;
    return {source, {file}, target, [file, target] {
                auto content = rt::readFile(file);
                if (!content) throw std::runtime_error("can't be read");
                return Files{{target, std::move(*content)}};
            }};
}

} // namespace

std::vector<Product> sourceProducts(const World& world)
{
    std::vector<Product> products;
    for (const std::string& file : world.files("package")) products.push_back(copy(world, "package/" + file, "package/" + file));
    for (const std::string& file : world.files("symbols")) products.push_back(copy(world, "symbols/" + file, "package/symbols/" + file));
    for (const std::string& file : world.files("content")) {
        products.push_back(copy(world, "content/" + file, world.configuration() + "Shared/" + file));
    }
    for (const std::string& file : world.files("assets")) products.push_back(copy(world, "assets/" + file, world.assets() + file));
    return products;
}

} // namespace worldpack
