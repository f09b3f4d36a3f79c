/*
 * Reads source files below one root folder. The constructor loads the settings through json(),
 * which goes through text(), so mFolder has to be set before either output folder can be worked
 * out. A file that text() can't read throws, while withSymbols() takes it as empty.
 */
#include "World.h"

#include <algorithm>
#include <stdexcept>

namespace worldpack {
namespace {

// "{server}/cdn/some/folder/" becomes "cdn/some/folder/".
std::string servedFolder(const rt::Json& settings, const char* key)
{
    constexpr std::string_view SERVER = "{server}/";
    const std::string& address = settings[key].asText();
    if (!address.starts_with(SERVER) || !address.ends_with('/')) {
        throw std::runtime_error("package/conf/conf.json: \"" + std::string(key) + "\" is \"" + address +
                                 "\", expected a folder of {server}/");
    }
    // The slash at the end stays; "{server}/" alone gives an empty folder.
    return address.substr(SERVER.size());
}

} // namespace

World::World(rt::Path folder) : mFolder(std::move(folder))
{
    const rt::Json settings = json("package/conf/conf.json");
    mAssets = servedFolder(settings, "assetsLocation");
    mConfiguration = servedFolder(settings, "configurationLocation");
}

std::vector<std::string> World::files(const std::string& subfolder, const std::string& ending) const
{
    std::vector<std::string> result = rt::listFiles(mFolder / subfolder, true);
    // An empty ending matches every name, so then only names ending in README.md drop out.
    std::erase_if(result,
                  [&](const std::string& file) { return !file.ends_with(ending) || file.ends_with("README.md"); });
    return result;
}

std::string World::text(const std::string& file) const
{
    auto content = rt::readTextFile(mFolder / file);
    if (!content) throw std::runtime_error("can't read " + (mFolder / file).string());
    return std::move(*content);
}

rt::Json World::json(const std::string& file) const { return rt::Json::parseStrictly(text(file), file); }

// Follows links breadth first, with the clip itself at index 0. The list grows while it is walked,
// hence the index instead of iterators.
std::vector<rt::Path> World::withSymbols(const std::string& file) const
{
    std::vector<rt::Path> found{mFolder / file};
    for (std::size_t i = 0; i < found.size(); ++i) {
        const std::string svg = rt::readTextFile(found[i]).value_or("");
        // Links in the clip count from "symbols", those in a symbol from that symbol's own folder.
        const rt::Path home = i == 0 ? mFolder / "symbols" : found[i].parent_path();
        constexpr std::string_view LINK = "href=\"";
        for (std::size_t at = svg.find(LINK); at != std::string::npos; at = svg.find(LINK, at + 1)) {
            const std::size_t start = at + LINK.size();
            // Normalized, so that "a/../b.svg" and "b.svg" compare equal; the search below then
            // keeps symbols that link to each other from looping forever.
            const rt::Path symbol = (home / svg.substr(start, svg.find('"', start) - start)).lexically_normal();
            if (symbol.extension() == ".svg" && std::ranges::find(found, symbol) == found.end())
                found.push_back(symbol);
        }
    }
    return found;
}

} // namespace worldpack
