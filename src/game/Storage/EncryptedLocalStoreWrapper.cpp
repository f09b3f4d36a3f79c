#include "game/Storage/EncryptedLocalStoreWrapper.h"

#include "game/utils/PrefixedText.h"
#include "runtime/Runtime.h"
#include "runtime/files/EncryptedStore.h"

namespace game {

bool EncryptedLocalStoreWrapper::write(const std::string& key, const std::string& value)
{
    const auto bytes = writePrefixedText(value);
    return bytes && rt::runtime().encryptedStore->setItem(key, *bytes);
}

std::optional<std::string> EncryptedLocalStoreWrapper::read(const std::string& key) const
{
    const auto bytes = rt::runtime().encryptedStore->getItem(key);
    return bytes ? readPrefixedText(*bytes) : std::nullopt;
}

void EncryptedLocalStoreWrapper::remove(const std::string& key) { rt::runtime().encryptedStore->removeItem(key); }

} // namespace game
