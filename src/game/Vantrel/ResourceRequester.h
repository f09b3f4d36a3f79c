#pragma once

#include <map>
#include <string>

namespace game {

// What one owner wants of the atlases. At its end everything is released.
class ResourceRequester {
public:
    ResourceRequester() = default;
    ~ResourceRequester() { releaseAll(); }
    ResourceRequester(const ResourceRequester&) = delete;
    ResourceRequester& operator=(const ResourceRequester&) = delete;

    // Counted; throws std::logic_error for releasing what isn't held.
    void requestResource(const std::string& name);
    void releaseResource(const std::string& name);
    void releaseAll();

private:
    std::map<std::string, int> mCounts;
};

} // namespace game
