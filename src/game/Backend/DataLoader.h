#pragma once

#include "game/utils/Download/Content.h"
#include "runtime/events/Owner.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <variant>

namespace game {

// What a manager needs before it can start, by key. A key is pending until its value is in;
// a load that failed stays pending.
class DataLoader : public rt::Owner {
public:
    bool isLoaded() const; // nothing is pending
    // A flag of its own, for managers that load in another way.
    void setReady(bool ready);

    // Null while pending.
    const std::string* getData(const std::string& key) const;
    std::shared_ptr<const TextFiles> getDataAsObject(const std::string& key) const;

    // Fetches a text from the configuration location.
    void loadConfigurationFromShared(const std::string& key, const std::string& path);
    // Fetches an archive; `onComplete` gets its texts by entry name, null on failure.
    void loadZipFile(const std::string& key, const std::string& url,
                     std::function<void(std::shared_ptr<const TextFiles>)> onComplete);

private:
    std::map<std::string, std::variant<std::monostate, std::string, std::shared_ptr<const TextFiles>>> mValues;
};

} // namespace game
