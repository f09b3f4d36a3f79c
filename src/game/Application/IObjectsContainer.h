#pragma once

#include <string>

namespace rt {
class Owner;
}

namespace game {

// Something whose parts tutorial scripts find by name.
class IObjectsContainer {
public:
    virtual ~IObjectsContainer() = default;
    virtual rt::Owner* getObject(const std::string& name) = 0; // null when there is none
};

} // namespace game
