/*
 * Keeps a map from key to value in which an empty variant means pending. Each load marks its key
 * first and fills it in the callback, and isLoaded looks for keys that are still empty.
 */
#include "game/Backend/DataLoader.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Core.h"
#include "game/utils/Download/DownloadManager.h"
#include "runtime/loop/Log.h"

#include <algorithm>

namespace game {

bool DataLoader::isLoaded() const
{
    // Index 0 is the empty state. With no keys at all this is true, so loads have to be started
    // before anyone asks.
    return std::none_of(mValues.begin(), mValues.end(), [](const auto& value) { return value.second.index() == 0; });
}

void DataLoader::setReady(bool ready)
{
    if (ready)
        mValues["Loaded"] = "Loaded";
    else
        mValues["Loaded"] = std::monostate();
}

const std::string* DataLoader::getData(const std::string& key) const
{
    const auto found = mValues.find(key);
    // Also null when the key holds an archive instead of a text.
    return found == mValues.end() ? nullptr : std::get_if<std::string>(&found->second);
}

std::shared_ptr<const TextFiles> DataLoader::getDataAsObject(const std::string& key) const
{
    const auto found = mValues.find(key);
    if (found == mValues.end()) return nullptr;
    const auto* value = std::get_if<std::shared_ptr<const TextFiles>>(&found->second);
    return value ? *value : nullptr;
}

void DataLoader::loadConfigurationFromShared(const std::string& key, const std::string& path)
{
    // Marked before the request, so isLoaded is false from this moment; a repeated load discards
    // the earlier value.
    mValues[key] = std::monostate();
    Core::download()->loadText(Core::configuration()->configurationLocation() + path, this,
                               [this, key](const Content& content) {
                                   if (content)
                                       mValues[key] = std::string(content.text());
                                   else
                                       rt::log("can't load:" + key);
                               });
}

void DataLoader::loadZipFile(const std::string& key, const std::string& url,
                             std::function<void(std::shared_ptr<const TextFiles>)> onComplete)
{
    mValues[key] = std::monostate();
    Core::download()->loadZip(url, this, [this, key, onComplete = std::move(onComplete)](const Content& content) {
        const auto files = content.files();
        // Stored before the callback runs, which can therefore already find it through
        // getDataAsObject.
        if (files) mValues[key] = files;
        if (onComplete) onComplete(files);
    });
}

} // namespace game
