/*
 * Keeps the shared files on disk with two marks: the archive's digest tells whether the copy is
 * current, and a checksum tells whether it is intact. A reader asks hasDigest first and then read,
 * which recomputes the checksum.
 */
#include "game/Backend/ContentLoader/SharedCopy.h"

#include "game/Backend/ContentLoader/SharedFilesList.h"
#include "runtime/data/Text.h"

namespace game {
namespace {

// Over the files that the game needs, which are the ones that it reads again.
std::string checksum(const TextFiles& files)
{
    std::string digests;
    // The list fixes the order, so equal files give equal results. Two files give two digests of
    // 32 characters, and the joined 64 are hashed again.
    for (const char* path : SHARED_FILES_LIST)
        if (const auto file = files.find(path); file != files.end()) digests += rt::md5Hex(rt::asBytes(file->second));
    return rt::md5Hex(rt::asBytes(digests));
}

} // namespace

// A missing digest file equals no string, not even an empty one.
bool SharedCopy::hasDigest(const std::string& digest) const { return rt::readTextFile(digestFile()) == digest; }

std::optional<TextFiles> SharedCopy::read(std::string& problem) const
{
    TextFiles files;
    for (const char* path : SHARED_FILES_LIST) {
        auto text = rt::readTextFile(mFolder / path);
        if (!text) {
            problem = std::string("can't be read ") + path;
            return std::nullopt;
        }
        files.emplace(path, std::move(*text));
    }
    if (rt::readTextFile(checksumFile()) != checksum(files)) {
        problem = "is damaged";
        return std::nullopt;
    }
    return files;
}

std::string SharedCopy::write(const TextFiles& files, const std::optional<std::string>& newDigest) const
{
    // Has to be read before the removal below, or the old digest would be lost when no new one is
    // given.
    const auto digest = newDigest ? newDigest : rt::readTextFile(digestFile());
    // Until all files are new, no digest may claim that they belong together.
    if (!rt::removeFile(digestFile())) return "can't be removed " + digestFile().filename().string();
    for (const auto& [name, text] : files) {
        const auto file = rt::inside(mFolder, name);
        if (!file || !rt::replaceFile(*file, rt::asBytes(text))) return "can't be written " + name;
    }
    if (!rt::replaceFile(checksumFile(), rt::asBytes(checksum(files)))) return "can't be written checksum";
    // Comes last, so a write that stopped earlier leaves a copy without a digest, which hasDigest
    // turns down.
    if (digest && !rt::replaceFile(digestFile(), rt::asBytes(*digest)))
        return "can't be written " + digestFile().filename().string();
    return "";
}

} // namespace game
