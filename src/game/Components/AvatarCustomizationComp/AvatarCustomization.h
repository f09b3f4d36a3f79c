#pragma once

#include "game/Backend/CharacterCustomization/Data/CharacterDescription.h"
#include "game/Components/AvatarCustomizationComp/IAvatarCustomization.h"
#include "game/UIUtilities/ModalDialogs/ModalDialog.h"

#include <map>
#include <memory>
#include <vector>

namespace game {

class AvatarCustomizationUI;
class CharacterView;
class WindowOpenEvent;

// The wardrobe: where a new player makes a character, and everybody changes clothes. Keeps the look
// that is tried on until it is saved.
class AvatarCustomization : public rt::Owner, public IAvatarCustomization {
public:
    // On GlobalEvents.
    static constexpr const char* AVATAR_CUSTOMIZATION_VISIBLE = "AVATAR_CUSTOMIZATION_VISIBLE";
    static constexpr const char* AVATAR_CUSTOMIZATION_NOT_VISIBLE = "AVATAR_CUSTOMIZATION_NOT_VISIBLE";

    AvatarCustomization();
    ~AvatarCustomization() override;

    void saveChanges() override;
    void resetChanges() override;
    void avatarWindowClose() override;
    void rotateAvatar() override;
    void selectItem(const ClothingItemData& item, bool buy) override;
    bool isWorn(const ClothingItemData& item) const override;
    void changeGender(const std::string& gender) override;
    void changeSkinColor(const std::string& color) override;
    void openMode(const std::string& collection) override;

private:
    using Clothes = std::vector<ClothingItemData*>;

    void onOpen(WindowOpenEvent& event);
    void onCoutureOpen(WindowOpenEvent& event);
    // `preload`: hidden until the character can be seen. `category`: shown first; empty: the usual one.
    void open(const std::string& collection, bool preload, bool tapOut, const std::string& category);
    void onClosed();
    void onPreviewLoaded();
    void onItemCount();
    void hideLoaderWhenDue();
    void reportLoaded();

    CharacterDescription& look() { return mLooks.at(mGender); } // of the current gender
    void readLooks();
    void dressPreview(const std::string& animation);
    Clothes& sortedClothes();
    void putOn(const ClothingItemData& item);
    void takeOffBrokenOutfits(const Clothes& wornBefore);
    Clothes wornOutfits() const;
    bool wearsUnpaid() const;

    std::map<std::string, CharacterDescription> mLooks; // by gender
    std::string mGender;
    std::string mCollection;
    std::shared_ptr<CharacterView> mPreview;
    std::unique_ptr<AvatarCustomizationUI> mView; // while the window is open
    ModalDialog mWindow;
    bool mReportedLoaded = false;
};

} // namespace game
