#pragma once

#include "runtime/data/Bytes.h"
#include "runtime/files/Files.h"

#include <map>
#include <optional>
#include <string>

namespace rt {

// Bytes under text keys, encrypted and authenticated with a key file that only its owner may read.
class EncryptedStore {
public:
    explicit EncryptedStore(Path folder);
    std::optional<Bytes> getItem(const std::string& key) const;
    bool setItem(const std::string& key, BytesView value);
    bool removeItem(const std::string& key);
    bool reset();

private:
    bool save();
    Path mFolder;
    std::map<std::string, Bytes> mItems;
};

} // namespace rt
