#pragma once

#include <string>

namespace game {

class ClothingItemData;

// What the wardrobe's window asks of its logic.
class IAvatarCustomization {
public:
    virtual ~IAvatarCustomization() = default;

    virtual void saveChanges() = 0;
    virtual void resetChanges() = 0;
    virtual void avatarWindowClose() = 0;
    virtual void rotateAvatar() = 0;
    virtual void selectItem(const ClothingItemData& item, bool buy) = 0; // tries it on
    virtual bool isWorn(const ClothingItemData& item) const = 0;         // by the character in the window
    static bool isOwned(const ClothingItemData& item);                   // by the player
    virtual void changeGender(const std::string& gender) = 0;
    virtual void changeSkinColor(const std::string& color) = 0;
    virtual void openMode(const std::string& collection) = 0;
};

} // namespace game
