#pragma once

#include <memory>
#include <string>

namespace game {

// Where the character framework's files are.
class IURLManager {
public:
    virtual ~IURLManager() = default;
    // The path is relative and has no extension.
    virtual std::string getResourcePath(const std::string& path, const std::string& extension) const = 0;
    virtual void setBasePath(const std::string& basePath) = 0;
};

namespace vantrel {

// Holds the provider in use, and is the one that a framework on its own starts with.
class URLManager : public IURLManager {
public:
    static IURLManager& getInstance();
    static void setInstance(std::unique_ptr<IURLManager> manager) { mInstance = std::move(manager); }

    std::string getResourcePath(const std::string& path, const std::string& extension) const override
    {
        return mBasePath + "Resources/" + path + "." + extension;
    }
    void setBasePath(const std::string& basePath) override { mBasePath = basePath; }

private:
    static inline std::unique_ptr<IURLManager> mInstance;
    std::string mBasePath;
};

} // namespace vantrel
} // namespace game
