#pragma once

#include "game/Components/HUDComp/HiddenHud.h"
#include "game/UIUtilities/KVNItemsContainer.h"
#include "runtime/display/DisplayObjectContainer.h"
#include "runtime/events/EventDispatcher.h"

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace rt {
class MovieClip;
class TextField;
} // namespace rt

namespace game {

class CharacterView;
class ClothingItemData;
class ColorPicker;
class HWBackgroundReplacer;
class IAvatarCustomization;
class KVNButton;
class KVNItemsPagingContainer;
class KVNRadioButton;
class LayoutTabsManager;
class TabsManager;
class TextTooltip;

// The wardrobe's window on large screens: the character on a stage drawn by the GPU, its skin and
// name, and the clothes in tabs.
class AvatarCustomizationUI : public rt::Owner {
public:
    using Clothes = std::vector<ClothingItemData*>;

    AvatarCustomizationUI(IAvatarCustomization& logic, std::string collection);
    ~AvatarCustomizationUI() override;

    // `isNew`: a character is being made. `category` of the clothes shown first; empty: the usual one.
    void activate(bool isNew, const std::string& gender, const Clothes& items, const std::string& category);
    virtual void deactivate();

    void loadItems(const Clothes& items, bool refresh = false);
    void markWorn(const std::string& skinTone); // and the clothes, which ask for themselves
    void enableSave(bool enabled);
    void setAvatar(std::shared_ptr<CharacterView> preview) { mPreview = std::move(preview); }
    void setLoadingState(bool shown);
    std::string characterName() const;
    void setCharacterName(const std::string& name);
    void setDefaultName(const std::string& name);
    bool visible() const { return mVisible; }
    virtual void setVisible(bool visible);
    std::shared_ptr<rt::Sprite> mc() const;

protected:
    // Where the children of the two layouts are.
    struct Places {
        std::string left;                 // before the names of the character's side
        std::string reset, close, change; // buttons; the last switches between the collections
    };
    AvatarCustomizationUI(IAvatarCustomization& logic, std::string collection, Places places);

    virtual void activateTabs(const std::string& category);
    virtual void showCurrentTab() { onTab(); }
    virtual void cutHole(); // for what the GPU draws

    KVNItemsContainer::ItemClass itemClass();
    KVNItemsContainer::Items itemsOf(const std::string& category) const;

    IAvatarCustomization& mLogic;
    const std::string mCollection;
    std::shared_ptr<rt::MovieClip> mClip;

private:
    void bind(const std::string& name, bool visible, void (IAvatarCustomization::*action)());
    void onTab();
    void onSubTab();
    void onNameEdited();
    void placePreview();
    void followWindow();

    const Places mPlaces;
    std::shared_ptr<rt::MovieClip> mLoading;
    std::shared_ptr<rt::TextField> mName;
    std::map<std::string, std::unique_ptr<KVNButton>> mButtons; // by name
    std::unique_ptr<KVNRadioButton> mGenders;
    std::unique_ptr<ColorPicker> mSkin;
    std::unique_ptr<TabsManager> mTabs;
    std::unique_ptr<LayoutTabsManager> mSubTabs;
    rt::EventDispatcher mLook; // tells the entries of the list that it has changed: outlives them
    std::unique_ptr<KVNItemsPagingContainer> mList;
    std::unique_ptr<HWBackgroundReplacer> mPanel;
    std::unique_ptr<TextTooltip> mSaveTooltip;
    std::shared_ptr<CharacterView> mPreview;
    std::map<std::string, Clothes> mItems; // by category
    bool mVisible = false;
    std::optional<HiddenHud> mHiddenHud; // it would lie over what the GPU draws
};

} // namespace game
