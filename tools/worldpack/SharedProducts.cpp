/*
 * Describes the products that are gathered from files made earlier: packs of pictures, the list of
 * their sizes, the archive of shared content and the date of the assets; the list of footprints
 * comes from the world alone. Each product has a recipe text that stands for its content, and a
 * function that yields the files when it is called. What the packer has made is looked up while
 * the product is being described, so packs must exist before their list, and the shared lists
 * before the shared archive.
 */
#include "Footprints.h"
#include "World.h"

#include "runtime/data/Json.h"
#include "runtime/data/Text.h"
#include "runtime/data/Zip.h"

#include <ctime>
#include <memory>
#include <stdexcept>

namespace worldpack {
namespace {

using Made = std::map<std::string, std::string>;

// An archive of files made before; its entries are named without `root`.
Product archive(const Packer& packer, std::string name, const std::string& root, const Made& files, std::string target,
                bool withDigest)
{
    // The recipe changes with the target, a file's name or its digest. The map is sorted, so the
    // same files give the same text.
    std::string recipe = target;
    for (const auto& [file, digest] : files) recipe += '\n' + file + ' ' + digest;
    return {
        std::move(name), {}, std::move(recipe), [&packer, root, files, target = std::move(target), withDigest] {
            // Runs later with its own copies of the list and the root, but with a reference to the
            // packer, which has to live as long as the product. A file that can't be read stops
            // the work instead of leaving a gap in the archive.
            std::vector<rt::ZipEntry> entries;
            for (const auto& [file, digest] : files) {
                auto content = rt::readFile(packer.pathOf(file));
                if (!content) throw std::runtime_error("can't read " + file);
                entries.push_back({file.substr(root.size()), std::make_shared<const rt::Bytes>(std::move(*content))});
            }
            Files result{{target, rt::writeZip(entries)}};
            // The digest is that of the finished archive, not of its entries.
            if (withDigest) result[target + ".MD5"] = rt::toBytes(rt::md5Hex(result[target]));
            return result;
        }};
}

// Device classes get their packs by quality. The high one takes the large form of a picture
// where there is one.
constexpr const char* STANDARD = "SD_etc";
constexpr const char* HIGH = "HD_etc";
constexpr const char* PACK_QUALITIES[] = {STANDARD, HIGH};

// With "cat.png" and "cat.HD.png" in `all`, the standard pack takes the first and the high one the
// second. A picture without a large form goes into both, unless it is a ".phone." one, which the
// high pack leaves out.
bool isFor(const std::string& quality, const std::string& file, const Made& all)
{
    if (file.ends_with(".zip")) return false; // the plain file is in the pack
    if (quality == STANDARD) return file.find(".HD.") == std::string::npos;
    std::string large = file;
    large.insert(file.rfind('.'), ".HD");
    return file.find(".phone.") == std::string::npos && !all.contains(large);
}

std::string packFile(const World& world, const std::string& pack, const std::string& quality)
{
    return world.assets() + "Packs/" + pack + "." + quality + ".zip";
}

} // namespace

std::vector<Product> packProducts(const World& world, const Packer& packer)
{
    std::vector<Product> products;
    const rt::Json folders = world.json("packs.json");
    for (const auto& [pack, list] : folders.members()) {
        Made all;
        // `all` has to be complete before isFor() is asked, because that looks for the large form
        // in it. merge() keeps the first entry when folders overlap.
        for (const rt::Json& folder : list.items()) all.merge(packer.made(world.assets() + folder.asText()));
        for (const char* quality : PACK_QUALITIES) {
            Made files;
            for (const auto& file : all) {
                if (isFor(quality, file.first, all)) files.insert(file);
            }
            // A pack with nothing in it isn't made, and packList() then finds no file and leaves
            // it out.
            if (files.empty()) continue;
            products.push_back(archive(packer, "packs.json, " + pack + " " + quality, world.assets(), files,
                                       packFile(world, pack, quality), false));
        }
    }
    return products;
}

Product packList(const World& world, const Packer& packer)
{
    rt::Json list = rt::Json::object();
    const rt::Json folders = world.json("packs.json");
    for (const char* quality : PACK_QUALITIES) {
        rt::Json sizes = rt::Json::object();
        for (const auto& [pack, unused] : folders.members()) {
            const std::string file = packFile(world, pack, quality);
            // The size in bytes is read from the disk now, so the function below only has to write
            // the finished text.
            if (!packer.made(file).empty()) sizes.set(pack, std::filesystem::file_size(packer.pathOf(file)));
        }
        list.set(quality, std::move(sizes));
    }
    const std::string text = list.dump();
    return {"list of packs", {}, text, [file = world.configuration() + "Shared/packages.json", text] {
                return Files{{file, rt::toBytes(text)}};
            }};
}

Product footprintList(const World& world)
{
    const std::string text = footprints(world).dump();
    return {"sizes of things", {}, text, [file = world.configuration() + "Shared/Items/itemsTiles.json", text] {
                return Files{{file, rt::toBytes(text)}};
            }};
}

Product sharedArchive(const World& world, const Packer& packer)
{
    const std::string root = world.configuration() + "Shared/";
    Made files = packer.made(root);
    // The archive and its ".MD5" lie under the same root. Left in, they would make the recipe
    // depend on the result of the run before.
    std::erase_if(files, [&](const auto& file) { return file.first.starts_with(root + "shared.zip"); });
    return archive(packer, "shared content", root, files, root + "shared.zip", true);
}

Product dateOfAssets(const World& world, const Packer& packer)
{
    std::string list;
    for (const auto& [file, digest] : packer.made(world.assets()))
        if (!file.ends_with(".html")) list += file + ' ' + digest + '\n';
    const std::string digest = rt::md5Hex(rt::asBytes(list));
    const std::string target = world.configuration() + "assetsDate.json";
    return {"date of the assets", {}, digest, [&packer, digest, target] {
                // Another build of this tool may well have made the same.
                if (auto former = rt::readTextFile(packer.pathOf(target)))
                    if (former->find(digest) != std::string::npos) return Files{{target, rt::toBytes(*former)}};
                const std::time_t now = std::time(nullptr) + 1; // the second that has begun is over then
                char date[32];
                std::strftime(date, sizeof date, "%Y-%m-%dT%H:%M:%SZ", std::gmtime(&now));
                // The digest is stored beside the date so that a later run can find it and keep
                // the file, with its old date, while the assets are the same.
                const rt::Json json = rt::Json::object({{"changed", date}, {"digest", digest}});
                return Files{{target, rt::toBytes(json.dump())}};
            }};
}

} // namespace worldpack
