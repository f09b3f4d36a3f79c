#pragma once

namespace game {

// What the buttons of the profile window do.
class IProfile {
public:
    virtual ~IProfile() = default;
    virtual void rotateAvatar() = 0;
    virtual void profileWindowClose() = 0;
    virtual void avatarWindowOpen() = 0; // where the look can be changed
};

} // namespace game
