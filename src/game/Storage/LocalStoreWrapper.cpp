#include "game/Storage/LocalStoreWrapper.h"

#include "game/Backend/Core.h"
#include "game/Backend/Error/ErrorManager.h"
#include "game/utils/AppFolders.h"
#include "game/utils/PrefixedText.h"
#include "runtime/data/Text.h"

#include <stdexcept>

namespace game {
namespace {

void warn(const std::string& text)
{
    if (Core::error()) Core::error()->reportError(ErrorManager::SEVERITY_WARNING, text);
}

// Shifts every unit by one of the key's: the first by the key's last, then in order.
std::u16string shift(std::u16string text, int direction)
{
    std::string key = rt::runtime().settings.text("settingsKey");
    if (key.empty()) key = "k3v9qd71mzt5xw08hcbn4ray62pf";
    for (std::size_t i = 0; i < text.size(); ++i) {
        const int unit = static_cast<unsigned char>(key[(i + key.size() - 1) % key.size()]);
        text[i] = static_cast<char16_t>(text[i] + direction * unit);
    }
    return text;
}

std::string encipher(const std::string& json)
{
    return rt::base64Encode(rt::asBytes(rt::utf16ToUtf8(shift(rt::utf8ToUtf16(json), 1))));
}

std::string decipher(const std::string& text)
{
    const rt::Bytes bytes = rt::base64Decode(text);
    return rt::utf16ToUtf8(shift(rt::utf8ToUtf16(rt::asText(bytes)), -1));
}

} // namespace

LocalStoreWrapper::LocalStoreWrapper() : mFile(applicationFolder() / "settings")
{
    const auto content = rt::readFile(mFile);
    if (!content) return;
    try {
        const auto text = readPrefixedText(*content);
        if (!text) throw std::runtime_error("settings: cut short");
        rt::Json values = rt::Json::parse(decipher(*text), "settings");
        if (!values.isObject()) throw std::runtime_error("settings: not an object");
        mValues = std::move(values);
    } catch (const std::exception&) {
        warn("error: read local user credentials");
    }
}

bool LocalStoreWrapper::write(const std::string& key, const std::string& value)
{
    mValues.set(key, value);
    return save();
}

std::optional<std::string> LocalStoreWrapper::read(const std::string& key) const
{
    return mValues.has(key) ? std::optional(mValues[key].asText()) : std::nullopt;
}

void LocalStoreWrapper::remove(const std::string& key)
{
    mValues.remove(key);
    save();
}

bool LocalStoreWrapper::save() const
{
    // ASCII only: the cipher could otherwise make units that no text can hold.
    const auto content = writePrefixedText(encipher(mValues.dump(true)));
    const bool isStored = content && rt::replaceFile(mFile, *content, {.ownerOnly = true});
    if (!isStored) warn("error: storing local user credentials");
    return isStored;
}

} // namespace game
