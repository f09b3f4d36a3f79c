#pragma once

#include <memory>
#include <string>

namespace game {

// A platform's facility for sounds that come from a place.
class Sound3D {
public:
    virtual ~Sound3D() = default;
    virtual void playSound3D(const std::string& id, bool loop, double x, double y, double z) = 0;
    virtual bool isDolbyEnabled() = 0;
};

// Hands sounds to that facility, when there is one.
class DolbySoundProxy {
public:
    static void setProxyClass(std::shared_ptr<Sound3D> facility);
    static void playSound3D(const std::string& id, bool loop = false, double x = 0, double y = 0, double z = 0);
    static bool isDolbyEnabled();
};

} // namespace game
