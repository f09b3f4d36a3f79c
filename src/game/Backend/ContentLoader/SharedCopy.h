#pragma once

#include "game/utils/Download/Content.h"
#include "runtime/files/Files.h"

#include <optional>
#include <string>

namespace game {

// The shared content as a folder on the device, with the digest of the archive that it came
// from. Used by workers only.
class SharedCopy {
public:
    explicit SharedCopy(rt::Path folder) : mFolder(std::move(folder)) {}

    bool hasDigest(const std::string& digest) const;
    // The files that the game needs. When one is missing or isn't as it was written: nothing, and
    // `problem` says what.
    std::optional<TextFiles> read(std::string& problem) const;
    // Empty when all went well, else what didn't. Without a new digest the old one stays.
    std::string write(const TextFiles& files, const std::optional<std::string>& newDigest) const;

private:
    rt::Path digestFile() const { return mFolder / "shared.zip.MD5"; }
    rt::Path checksumFile() const { return mFolder / "checksum"; } // of the files as they were written

    rt::Path mFolder;
};

} // namespace game
