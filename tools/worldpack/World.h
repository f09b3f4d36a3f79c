#pragma once

#include "Packer.h"

#include "runtime/data/Json.h"

#include <string>
#include <vector>

namespace worldpack {

// The folder of sources, and where the things made of them belong.
class World {
public:
    explicit World(rt::Path folder); // throws when its settings file can't be read

    const rt::Path& folder() const { return mFolder; }
    std::vector<std::string> files(const std::string& subfolder, const std::string& ending = "") const;
    std::string text(const std::string& file) const; // throws when it can't be read
    rt::Json json(const std::string& file) const;    // or when a name is there twice
    // The clip file and the symbols that it is put together from.
    std::vector<rt::Path> withSymbols(const std::string& file) const;

    // Output folders of the content network, with a slash at the end.
    const std::string& assets() const { return mAssets; }
    const std::string& configuration() const { return mConfiguration; }

private:
    rt::Path mFolder;
    std::string mAssets;
    std::string mConfiguration;
};

// Everything that is made of sources alone.
std::vector<Product> sourceProducts(const World& world);
std::vector<Product> artProducts(const World& world);
std::vector<Product> characterProducts(const World& world);

// The rest is made of what has been made before, in this order: asset packs, the list of their
// sizes, the archive of all shared content.
std::vector<Product> packProducts(const World& world, const Packer& packer);
Product packList(const World& world, const Packer& packer);
Product footprintList(const World& world); // of sources alone, but for the archive too
Product sharedArchive(const World& world, const Packer& packer);
// When a picture, sound or clip last changed: what players keep from before that is of no use.
Product dateOfAssets(const World& world, const Packer& packer);

} // namespace worldpack
