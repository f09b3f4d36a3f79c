#pragma once

#include <memory>
#include <string>

namespace game {

// GPU data that several room objects show: a texture, or all of an animation.
class SharedRenderData {
public:
    virtual ~SharedRenderData() = default;
    virtual void dispose() = 0; // called once, when nobody uses it any more
};

// Shares GPU data between room objects with the same asset, and frees it with its last user.
// Each newObject and useObject asks for one releaseObject; calls that don't fit throw std::logic_error.
class RenderObjectsRefCounter {
public:
    static bool hasObject(const std::string& sourceURL);
    static void newObject(const std::string& sourceURL, std::shared_ptr<SharedRenderData> objectData);
    static std::shared_ptr<SharedRenderData> useObject(const std::string& sourceURL);
    template <class T>
    static std::shared_ptr<T> useObject(const std::string& sourceURL)
    {
        return std::dynamic_pointer_cast<T>(useObject(sourceURL));
    }
    static void releaseObject(const std::string& sourceURL);
};

} // namespace game
