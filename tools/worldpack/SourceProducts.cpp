#include "World.h"

#include "Synth.h"

#include "runtime/display/Fonts.h"

#include <stdexcept>

namespace worldpack {
namespace {

Product copy(const std::string& source, const rt::Path& file, const std::string& target)
{
    return {source, {file}, target, [file, target] {
                auto content = rt::readFile(file);
                if (!content) throw std::runtime_error("can't be read");
                return Files{{target, std::move(*content)}};
            }};
}

Product sound(const World& world, const std::string& source, const std::string& target,
              rt::Bytes (*write)(const Samples&))
{
    return {source, {world.folder() / source}, target, [&world, source, target, write] {
                return Files{{target, write(perform(parseScore(world.text(source))))}};
            }};
}

std::string baseName(const std::string& file) { return file.substr(0, file.rfind('.')); }

} // namespace

std::vector<Product> sourceProducts(const World& world)
{
    std::vector<Product> products;
    const auto copyOf = [&](const std::string& source, const std::string& target) {
        return copy(source, world.folder() / source, target);
    };
    for (const std::string& file : world.files("package"))
        products.push_back(copyOf("package/" + file, "package/" + file));
    for (const std::string& file : world.files("symbols"))
        products.push_back(copyOf("symbols/" + file, "package/symbols/" + file));
    for (const std::string& file : world.files("content")) {
        products.push_back(copyOf("content/" + file, world.configuration() + "Shared/" + file));
    }
    for (const std::string& file : world.files("assets")) {
        if (!file.ends_with(".svg")) products.push_back(copyOf("assets/" + file, world.assets() + file));
    }
    for (const auto& [family, file] : rt::findInstalledFonts(world.folder() / "fonts.txt")) {
        products.push_back(copy("font " + family, file, "package/fonts/" + family + file.extension().string()));
    }
    for (const std::string& file : world.files("sounds", ".score")) {
        products.push_back(sound(world, "sounds/" + file, "package/sounds/" + baseName(file) + ".wav", writeWav));
    }
    for (const std::string& file : world.files("music", ".score")) {
        products.push_back(
            sound(world, "music/" + file, world.assets() + "Sound/" + baseName(file) + ".mp3", writeMp3));
    }
    return products;
}

} // namespace worldpack
