#pragma once

#include "game/Storage/ILocalStoreWrapper.h"
#include "runtime/data/Json.h"
#include "runtime/files/Files.h"

namespace game {

// Keeps its texts in one file, "settings", enciphered. The cipher only keeps the file from being
// read at a glance; what protects it is that its owner alone may open it.
class LocalStoreWrapper : public ILocalStoreWrapper {
public:
    LocalStoreWrapper();
    bool write(const std::string& key, const std::string& value) override;
    std::optional<std::string> read(const std::string& key) const override;
    void remove(const std::string& key) override;

private:
    bool save() const;

    rt::Path mFile;
    rt::Json mValues = rt::Json::object();
};

} // namespace game
