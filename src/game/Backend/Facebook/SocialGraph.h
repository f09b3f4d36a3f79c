#pragma once

#include "runtime/data/Json.h"

#include <functional>
#include <string>

namespace game {

// The social network's own library, as the page around the game offers it. Answers come later;
// null when there was none.
class SocialGraph {
public:
    using Answer = std::function<void(const rt::Json&)>;

    virtual ~SocialGraph() = default;
    virtual void init(const std::string& appId, Answer onLogin) = 0; // "accessToken", "uid"
    virtual void api(const std::string& path, Answer onResult) = 0;
    virtual void KVNApi(const std::string& path, Answer onResult, int count) = 0;
    virtual void ui(const std::string& dialog, const rt::Json& parameters, Answer onResult,
                    const std::string& display) = 0;
    virtual void deleteObject(const std::string& path) = 0;
    virtual std::string getImageUrl(const std::string& uid, const std::string& size = "") const = 0;
    virtual std::string host() const = 0;
    virtual void openInTopWindow(const std::string& url) = 0;
};

} // namespace game
