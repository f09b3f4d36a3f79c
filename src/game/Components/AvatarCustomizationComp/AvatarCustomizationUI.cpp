/*
 * The wardrobe window as the player sees it: it finds its controls in a symbol, wires them to
 * IAvatarCustomization and lists clothes by main tab and sub tab. It decides nothing about the
 * look; the logic calls markWorn and enableSave after a change. The character is drawn on a layer
 * of the screen, not inside the window, so placePreview, cutHole and followWindow keep its
 * position, the opening in the window and its visibility in step. The preview must be set before
 * activate(), and deactivate() must run before the view is dropped.
 */
#include "game/Components/AvatarCustomizationComp/AvatarCustomizationUI.h"

#include "game/Application/AppKernel.h"
#include "game/Application/StringTable.h"
#include "game/Application/StringsTranslator.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/CharacterCustomization/Data/ClothingItemData.h"
#include "game/Components/AvatarCustomizationComp/CustomizationItem.h"
#include "game/Components/AvatarCustomizationComp/IAvatarCustomization.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Components/Tooltips/TextTooltip.h"
#include "game/Enums/GenderTypes.h"
#include "game/Renderer/HWBackgroundReplacer.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/UIUtilities/ColorPicker.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/UIUtilities/KVNItemsPagingContainer.h"
#include "game/UIUtilities/KVNRadioButton.h"
#include "game/UIUtilities/LayoutTabsManager.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/UIUtilities/TabsManager.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/KVNUtils.h"
#include "runtime/data/Text.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

#include <algorithm>
#include <cctype>

namespace game {
namespace {

constexpr int AVATAR_LAYER = 0, BACKGROUND_LAYER = 2; // of the screen

const std::vector<std::string> SKIN_TONES = {"7FF7FF7FF7FF", "7EB7FA7FF7FF", "7D37FF7F57FF",
                                             "7D07F47F8805", "79A7F47F8805", "79A7EA7EA805"};

using Tab = LayoutTabsManager::Tab;
// Main tabs and their sub tabs. The sub tab names double as item categories: onSubTab turns Shirt
// into SHIRT to look up the clothes, so a name here must match a category apart from its case.
const std::map<std::string, std::vector<std::string>> CATEGORIES = {
    {"HEAD", {"Head", "Hair"}}, {"TOPS", {"Shirt"}}, {"BOTTOMS", {"Pants"}}};

// PANTS gives BOTTOMS, and whatever is not named here, such as HAIR, gives HEAD. Each result has
// to be a key of CATEGORIES, because the tab code looks it up with at().
std::string tabOf(const std::string& category)
{
    if (category.empty() || category == "SHIRT") return "TOPS";
    return category == "PANTS" ? "BOTTOMS" : "HEAD";
}

constexpr int LONGEST_NAME = 12;

// What a name keeps of it: letters and digits of the Latin alphabet, a letter first.
std::string nameFrom(std::string typed)
{
    // Bytes from 0x80 up go first, which removes every byte of a multi-byte UTF-8 character and
    // leaves isalnum with plain ASCII. From "1Zoë 2" this keeps "1Zo2", and the next line makes it
    // "Zo2".
    std::erase_if(typed, [](unsigned char c) { return c >= 0x80 || !std::isalnum(c); });
    // For digits alone, such as "007", nothing is found and erase clears the whole text.
    return typed.erase(0, typed.find_first_not_of("0123456789"));
}

} // namespace

AvatarCustomizationUI::AvatarCustomizationUI(IAvatarCustomization& logic, std::string collection)
    : AvatarCustomizationUI(logic, std::move(collection), {"", "backBtn", "closeBtn", "switchModeBtn"})
{
}

// The places name the children that differ between layouts; left is put before the names of those
// on the character's side. Looking up mName needs both mClip and mPlaces.
AvatarCustomizationUI::AvatarCustomizationUI(IAvatarCustomization& logic, std::string collection, Places places)
    : mLogic(logic),
      mCollection(std::move(collection)),
      mClip(
          Symbols::getSymbol(mCollection == ClothingItemData::SOLANTHE ? "AvatarCoutureSymbol" : "AvatarSymbol", true)),
      mPlaces(std::move(places)),
      mLoading(Symbols::getSymbol("LoadingSymbol")),
      mName(mClip->find<rt::TextField>(mPlaces.left + "characterName"))
{
}

AvatarCustomizationUI::~AvatarCustomizationUI() = default;

std::shared_ptr<rt::Sprite> AvatarCustomizationUI::mc() const { return mClip; }

// Wires the controls, loads the clothes and opens the first tab. A new player sees the play button
// and the name frame; one who has a character sees save, reset, close and, where the layout has
// it, the switch of collection. Play and save both end in saveChanges.
void AvatarCustomizationUI::activate(bool isNew, const std::string& gender, const Clothes& items,
                                     const std::string& category)
{
    bind(mPlaces.reset, !isNew, &IAvatarCustomization::resetChanges);
    bind(mPlaces.close, !isNew, &IAvatarCustomization::avatarWindowClose);
    bind(mPlaces.left + "playBtn", isNew, &IAvatarCustomization::saveChanges);
    bind(mPlaces.left + "saveBtn", !isNew, &IAvatarCustomization::saveChanges);
    if (!mPlaces.change.empty()) {
        // Bound without an action because openMode takes an argument, which the method pointer of
        // bind can't carry; the handler is set separately below.
        bind(mPlaces.change, !isNew, nullptr);
        mButtons[mPlaces.change]->setClickHandler([this](rt::MouseEvent&) {
            mLogic.openMode(mCollection == ClothingItemData::SOLANTHE ? ClothingItemData::DEFAULT_TYPE
                                                                      : ClothingItemData::SOLANTHE);
        });
    }
    if (const auto frame = mClip->find(mPlaces.left + "nameBackground")) frame->setVisible(isNew);
    mClip->find<rt::Sprite>(mPlaces.left + "loadingLocator")->addChild(mLoading);

    mGenders = std::make_unique<KVNRadioButton>(std::vector{mClip->find<rt::MovieClip>(mPlaces.left + "boyButton"),
                                                            mClip->find<rt::MovieClip>(mPlaces.left + "girlButton")});
    // Pick 0 is the boy button, by the order of the vector above, and activate() below uses the
    // same numbers.
    mGenders->addSelectHandler(
        [this] { mLogic.changeGender(mGenders->currentPick() == 0 ? GenderTypes::MALE : GenderTypes::FEMALE); });
    mGenders->activate(gender == GenderTypes::MALE ? 0 : 1);
    mSkin = std::make_unique<ColorPicker>(*mClip->find<rt::Sprite>(mPlaces.left + "skinColorContainer"));
    mSkin->activate(SKIN_TONES);
    mSkin->setSelectHandler([this](const std::string& tone) { mLogic.changeSkinColor(tone); });
    mName->maxChars = LONGEST_NAME;
    mName->listen("change", this, [this](rt::Event&) { onNameEdited(); });
    ModalDialogsManager::addEventListener(ModalDialogEvents::TOP_MODAL_DIALOG_CHANGED, this,
                                          &AvatarCustomizationUI::followWindow);
    mPanel = std::make_unique<HWBackgroundReplacer>(mClip->find("background3D"), BACKGROUND_LAYER, true);

    // Must come before the tabs: activateTabs selects one, and the list is then filled from
    // mItems.
    loadItems(items);
    activateTabs(category);
    // The locator's place on the screen can only be worked out once the window is on the stage.
    Utilities::actionOnAddedToStage(
        *mClip, this, [this] { placePreview(); }, 0);
}

// Keeps the button in mButtons under its name, where enableSave finds it and deactivate reaches
// it. A null action leaves it without a click handler.
void AvatarCustomizationUI::bind(const std::string& name, bool visible, void (IAvatarCustomization::*action)())
{
    auto& button = mButtons[name];
    button = std::make_unique<KVNButton>(mClip->find<rt::MovieClip>(name));
    button->setVisible(visible);
    if (action) button->setClickHandler([this, action](rt::MouseEvent&) { (mLogic.*action)(); });
}

// --- clothes

void AvatarCustomizationUI::loadItems(const Clothes& items, bool refresh)
{
    mItems.clear();
    // Appending keeps the given order, so each category stays sorted as the logic sorted it.
    for (ClothingItemData* item : items) mItems[item->category()].push_back(item);
    // On the first load there are no tabs yet; a change of gender asks for the refresh.
    if (refresh) showCurrentTab();
}

void AvatarCustomizationUI::activateTabs(const std::string& category)
{
    AppKernel::room()->venueOverlayLayer()->setVisible(false); // it would lie over the character
    // The list, the sub tabs and the main tabs are made in this order because each is used by the
    // next: a main tab runs onTab, which fills mSubTabs, and a sub tab runs onSubTab, which fills
    // mList.
    mList = std::make_unique<KVNItemsPagingContainer>();
    mSubTabs = std::make_unique<LayoutTabsManager>(mClip->find<rt::Sprite>("subTabsContainer"));
    mSubTabs->setTabChangeHandler([this] { onSubTab(); });
    mTabs = std::make_unique<TabsManager>(mClip->find<rt::Sprite>("mainTabsContainer"));
    mTabs->setTabChangeHandler([this] { onTab(); });
    mTabs->activate();
    mTabs->selectTab(tabOf(category));
    // HAIR becomes Hair, which HEAD offers next to Head, so it gets selected. For PANTS the main
    // tab has a single sub tab and there is nothing more to choose.
    const std::string subTab = Utilities::capitalizeFirstLetter(rt::lowerCase(category));
    const auto& known = CATEGORIES.at(mTabs->currentTab());
    if (known.size() > 1 && std::ranges::count(known, subTab) > 0) mSubTabs->selectTab(subTab);
}

void AvatarCustomizationUI::onTab()
{
    const bool isCouture = mCollection == ClothingItemData::SOLANTHE;
    std::vector<Tab> tabs;
    for (const std::string& name : CATEGORIES.at(mTabs->currentTab()))
        tabs.push_back({name, name == "Head"   ? StringsTranslator::getString(StringTable::FACE)
                              : name == "Hair" ? StringsTranslator::getString(StringTable::HAIR)
                                               : ""});
    // By CATEGORIES, only the HEAD tab has more than one sub tab.
    const bool isHead = tabs.size() > 1;
    const char* skin = isHead && isCouture ? "SubtabButtonCoutureSymbol" : "SubtabButtonSymbol";
    mSubTabs->activate(tabs, Symbols::instance()->getSymbolName(skin), isHead && isCouture ? "Hair" : "");
}

void AvatarCustomizationUI::onSubTab()
{
    const KVNItemsContainer::Items items = itemsOf(rt::upperCase(mSubTabs->currentTab()));
    const auto container = mClip->find<rt::Sprite>("itemsContainer");
    // For a category without clothes the list isn't activated anew, so its container is hidden to
    // keep the previous items out of sight.
    container->setVisible(!items.empty());
    if (!items.empty()) mList->activate(container, items, itemClass());
}

KVNItemsContainer::Items AvatarCustomizationUI::itemsOf(const std::string& category) const
{
    KVNItemsContainer::Items items;
    // A category without clothes gives an empty list and adds no entry to mItems.
    if (const auto found = mItems.find(category); found != mItems.end())
        items.assign(found->second.begin(), found->second.end());
    return items;
}

KVNItemsContainer::ItemClass AvatarCustomizationUI::itemClass()
{
    // A factory for the list's entries. Each gets mLook, the dispatcher on which markWorn
    // announces a change, so entries can update their mark without being rebuilt.
    return [this] { return std::make_unique<CustomizationItem>(mLogic, mLook); };
}

void AvatarCustomizationUI::markWorn(const std::string& skinTone)
{
    mSkin->mark(skinTone);
    mLook.dispatchEvent(rt::Event(CustomizationItem::LOOK_CHANGED));
}

// --- the character's side

void AvatarCustomizationUI::enableSave(bool enabled)
{
    KVNButton& save = *mButtons.at(mPlaces.left + "saveBtn");
    // Called after every change of clothes, so the old tooltip is dropped first; a new one is made
    // only while the button is disabled, to say why.
    mSaveTooltip.reset();
    save.setEnabled(enabled);
    if (!enabled)
        mSaveTooltip =
            std::make_unique<TextTooltip>(save.mc(), StringTable::TOOLTIP_AVATAR_CANT_SAVE_LOOK_MUST_PAY_1ST);
}

void AvatarCustomizationUI::setLoadingState(bool shown) { mLoading->setVisible(shown); }
std::string AvatarCustomizationUI::characterName() const { return mName->text(); }

void AvatarCustomizationUI::setCharacterName(const std::string& name) { mName->setText(name); }
void AvatarCustomizationUI::setDefaultName(const std::string& name) { Utilities::setDefaultText(*mName, name); }

void AvatarCustomizationUI::onNameEdited()
{
    const std::string typed = mName->text();
    const auto caret = static_cast<std::size_t>(mName->caretIndex());
    // Filters just the text before the caret to find where it belongs. With "a-b" and the caret
    // after the dash, "a-" keeps 1 character, so the caret ends up after the a in "ab". Names are
    // plain ASCII by now, so bytes and characters count the same.
    const int keptBefore = static_cast<int>(nameFrom(rt::firstCharacters(typed, caret)).size());
    mName->setText(nameFrom(typed));
    mName->setSelection(keptBefore, keptBefore);
}

void AvatarCustomizationUI::placePreview()
{
    const auto locator = mClip->find(mPlaces.left + "avatarLocator");
    // Global coordinates, because the preview lies on a layer of the screen and not under the
    // locator.
    const rt::Point place = locator->localToGlobal({0, 0});
    mPreview->setPosition(place.x, place.y);
    if (mVisible) cutHole();
}

void AvatarCustomizationUI::cutHole()
{
    // Measured in the parent's coordinates, so the window must have a parent; both callers run
    // this only when it has.
    const rt::Rect panel = mClip->find("background3D")->getBounds(mClip->parent());
    ModalDialogsManager::cutRectangle(panel.x, panel.y, panel.width, panel.height, *mClip);
}

void AvatarCustomizationUI::setVisible(bool visible)
{
    // Remembered even if the clip can't be changed now, because followWindow and placePreview go
    // by this flag.
    mVisible = visible;
    // A window that has come up meanwhile may hide this one, and shows it again when it closes.
    if (!mClip->parent() || ModalDialogsManager::activeModal() == mClip) mClip->setVisible(visible);
    followWindow();
    // A hidden window swaps the hole for an empty rectangle. A visible one without a parent cuts
    // nothing yet; placePreview does so once it is on the stage.
    if (!visible)
        ModalDialogsManager::cutRectangle(0, 0, 0, 0, *mClip);
    else if (mClip->parent())
        cutHole();
}

// A window that lies over this one hides it, but not what the GPU draws.
void AvatarCustomizationUI::followWindow()
{
    HWLayers& layers = HardwareRoomDisplay::instance()->ScreenObjects();
    // Taken off in either case, so that repeated calls don't add the preview twice.
    layers.removeObjectFromLayer(mPreview.get(), AVATAR_LAYER);
    // Before the window has a parent there is no view to test, and mVisible alone decides.
    if (mVisible && (!mClip->parent() || KVNUtils::isInView(mClip.get()))) {
        layers.addObjectToLayer(mPreview.get(), AVATAR_LAYER);
        mPanel->activate();
        // Made only if absent: this runs each time the top window changes, and a second emplace
        // would destroy the held object and build another.
        if (!mHiddenHud) mHiddenHud.emplace();
    } else {
        mPanel->deactivate();
        mHiddenHud.reset();
    }
}

// Undoes what activate() and followWindow set up, in the window and outside it. onClosed calls it
// while the preview is still held, since the layer is cleared through that pointer.
void AvatarCustomizationUI::deactivate()
{
    ModalDialogsManager::removeEventListener(ModalDialogEvents::TOP_MODAL_DIALOG_CHANGED, this,
                                             &AvatarCustomizationUI::followWindow);
    if (mTabs) mTabs->deactivate();
    if (mSubTabs) mSubTabs->deactivate();
    if (mList) mList->deactivate();
    mGenders->deactivate();
    mSkin->deactivate();
    for (const auto& [name, button] : mButtons) button->deactivate();
    mSaveTooltip.reset();
    mPanel->dispose();
    HardwareRoomDisplay::instance()->ScreenObjects().removeObjectFromLayer(mPreview.get(), AVATAR_LAYER);
    // activateTabs hid this layer for the whole room, so it has to come back here.
    AppKernel::room()->venueOverlayLayer()->setVisible(true);
    mHiddenHud.reset();
}

} // namespace game
