#pragma once

#include <memory>
#include <string>

namespace game {

// Stand-ins for what the application starts of the character framework.
namespace vantrel {

class CoreResourceManager {
public:
    CoreResourceManager(bool, const std::string&) {}
    void setPlatform(const std::string&) {}
};
class ResourceManager {
public:
    static void setResourceManager(std::unique_ptr<CoreResourceManager>) {}
};
class URLManager {
public:
    virtual ~URLManager() = default;
    static URLManager* instance() { return mInstance.get(); }
    static void setInstance(std::unique_ptr<URLManager> manager) { mInstance = std::move(manager); }
    virtual std::string getResourcePath(const std::string&, const std::string&) { return {}; }

private:
    static inline std::unique_ptr<URLManager> mInstance;
};
class Configuration {
public:
    static Configuration& getInstance()
    {
        static Configuration configuration;
        return configuration;
    }
    void init(const std::string&) {}
};
class Stage3DBuffersAllocator {
public:
    static void init() {}
};
class AnimatedCharShadow {
public:
    static void init() {}
};

} // namespace vantrel

class VantrelURLManager : public vantrel::URLManager {};

class VantrelPreloadManager {
public:
    static void init() {}
};

class AnimationLoader {
public:
    static void preLoadAllAnimations() {}
    static void loadCoreAnimation() {}
};

} // namespace game
