#pragma once

#include "runtime/data/Bytes.h"
#include "runtime/files/Files.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace rt {

// Bytes under text keys, encrypted and authenticated with a key file that only its owner may
// read. A change that can't be written isn't made. A damaged store is set aside.
class EncryptedStore {
public:
    explicit EncryptedStore(Path folder);
    std::optional<Bytes> getItem(const std::string& key) const;
    std::vector<std::string> keys() const; // sorted
    bool setItem(const std::string& key, BytesView value);
    bool removeItem(const std::string& key);
    bool reset();

private:
    using Items = std::map<std::string, Bytes>;
    bool save(Items items);
    Path mFolder;
    Items mItems;
};

} // namespace rt
