#pragma once

#include "game/Storage/ILocalStoreWrapper.h"

namespace game {

// Keeps its texts in the platform's encrypted store.
class EncryptedLocalStoreWrapper : public ILocalStoreWrapper {
public:
    bool write(const std::string& key, const std::string& value) override;
    std::optional<std::string> read(const std::string& key) const override;
    void remove(const std::string& key) override;
};

} // namespace game
