#pragma once

#include "runtime/data/Bytes.h"

#include <functional>
#include <string>
#include <utility>
#include <vector>

namespace rt {

struct ZipEntry {
    std::string name; // as the archive says: check it with inside() before writing it anywhere
    SharedBytes content;
};

// All files of an archive in its own order; folders are left out. Throws std::runtime_error
// naming `name` for a broken archive or one that would unpack to more than `maxBytes`.
std::vector<ZipEntry> readZip(BytesView archive, const std::string& name,
                              std::size_t maxBytes = std::size_t{512} << 20);

// Hands over each file as soon as it is unpacked, in any order and from several threads at once.
// Throws as above, or what `take` has thrown, once none of them is at work any more.
void unpackZip(BytesView archive, const std::string& name, const std::function<void(const ZipEntry&)>& take,
               std::size_t maxBytes = std::size_t{512} << 20);
Bytes writeZip(const std::vector<ZipEntry>& entries);

} // namespace rt
