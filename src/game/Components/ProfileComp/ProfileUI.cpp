/*
 * Builds the profile dialog anew on each activation: buttons that report to the logic, tabs that
 * refill a paged list, and the character seen through a hole in the window. The parts are added to
 * the dialog, and code here keeps only references to them. The character comes last, after the
 * dialog has opened.
 */
#include "game/Components/ProfileComp/ProfileUI.h"

#include "game/Application/AppKernel.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Components/HUDComp/HiddenHud.h"
#include "game/Components/InventoryComp/InventoryItem.h"
#include "game/Components/ProfileComp/IProfile.h"
#include "game/Controllers/InventoryController.h"
#include "game/Renderer/HWBackgroundReplacer.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/UIUtilities/KVNItemsPagingContainer.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/UIUtilities/TabsManager.h"
#include "runtime/display/MovieClip.h"

namespace game {
namespace {

constexpr int PREVIEW_LAYER = 0, PANEL_LAYER = 2; // of the screen
constexpr double CHARACTER_HEIGHT = 0.53;         // of the panel

// The character stands in front of a panel, in a hole of the window.
class Preview {
public:
    Preview(std::shared_ptr<CharacterView> character, const rt::Sprite& window)
        : mCharacter(std::move(character)), mPanel(window.find("background3D"), PANEL_LAYER, true)
    {
        // The character is put on a layer of the screen and not into the window, so the locator's
        // origin is turned into global coordinates.
        const rt::Point place = window.find("avatarLocator")->localToGlobal({});
        mCharacter->setPosition(place.x, place.y);
        mPanel.activate();
        HardwareRoomDisplay::instance()->ScreenObjects().addObjectToLayer(mCharacter.get(), PREVIEW_LAYER);
        const rt::Rect hole = window.find("background3D")->getBounds(window.parent());
        // With a hole 400 high and a character height of 200 the scale is 400 * 0.53 / 200 = 1.06.
        mCharacter->setScale(hole.height * CHARACTER_HEIGHT / CharacterView::charHeight());
        ModalDialogsManager::cutRectangle(hole.x, hole.y, hole.width, hole.height, window);
    }
    ~Preview()
    {
        // The layer was given a bare pointer, so the character must leave it before this share in
        // it is dropped.
        HardwareRoomDisplay::instance()->ScreenObjects().removeObjectFromLayer(mCharacter.get(), PREVIEW_LAYER);
        mCharacter->deactivate();
    }

private:
    std::shared_ptr<CharacterView> mCharacter;
    HWBackgroundReplacer mPanel;
};

} // namespace

void ProfileUI::activate(std::shared_ptr<CharacterView> preview)
{
    const rt::MovieClip& window = mDialog.create("ProfileSymbol");
    mDialog.addCloseButton("closeBtn");
    mDialog.addButton("turnBtn", [this] { mLogic.rotateAvatar(); });
    mDialog.addButton("avatarBtn", [this] { mLogic.avatarWindowOpen(); });
    auto& tabs = mDialog.add<TabsManager>(window.find<rt::Sprite>("tabsContainer"));
    auto& list = mDialog.add<KVNItemsPagingContainer>();
    // The handler is set before selectTab below, so that choosing the default tab can fill the
    // list.
    tabs.setTabChangeHandler([this, &list] { showItems(list); });
    tabs.activate();
    mDialog.add<HiddenHud>(); // it would show in the hole
    mDialog.open();
    tabs.selectTab(DEFAULT_TAB);
    // Preview measures the window against its parent and the screen, so it is made once the dialog
    // is open.
    mDialog.add<Preview>(std::move(preview), *mDialog.mc());
}

void ProfileUI::showItems(KVNItemsPagingContainer& list)
{
    // The dialog keeps the rows because the list's items point into them; a local vector would be
    // gone when this returns.
    auto& rows = mDialog.add<InventoryController::Rows>(AppKernel::inventory()->getItemsPerCategory("Materials"));
    // Empty rows go before the pointers are taken, since erasing moves the rows that remain.
    std::erase_if(rows, [](const InventoryItemData& row) { return row.itemCount == 0; });
    KVNItemsContainer::Items items;
    for (const InventoryItemData& row : rows) items.emplace_back(&row);
    list.activate(mDialog.mc()->find<rt::Sprite>("tabLocator"), items,
                  [] { return std::make_unique<InventoryItem>(InventoryItem::Actions{}); });
}

} // namespace game
