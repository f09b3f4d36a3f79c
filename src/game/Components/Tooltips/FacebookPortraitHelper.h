#pragma once

#include <string>

namespace rt {
class DisplayObject;
class DisplayObjectContainer;
} // namespace rt

namespace game {

// Portraits and names of friends of a social network, of which there is none here.
class FacebookPortraitHelper {
public:
    // A placeholder in place of what the container holds; as large as `sizeRef`, else as the container.
    static void loadFaceBookPortrait(const std::string& uid, rt::DisplayObjectContainer& portraitContainer,
                                     const rt::DisplayObject* sizeRef = nullptr);
    static std::string setAsciiName(const std::string& name); // "Citizen" for one with other letters
};

} // namespace game
