/*
 * Shows the building's name and picture in a dialog and calls one of two functions when it closes.
 * The answer starts as onDismiss, and only the store button replaces it with onAccept, so closing
 * in another way counts as a refusal.
 */
#include "game/Components/RoomManagementComp/Buildings/MoveToStorageWindow.h"

#include "game/Backend/Items/Data/ItemData.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/Components/IconLoaderComp/IconData.h"
#include "game/Components/IconLoaderComp/IconLoader.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/ModalDialogs/ModalDialog.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/SessionEnd.h"
#include "game/utils/Slot.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {
namespace {

struct StorageDialog : ModalDialog {};

} // namespace

void MoveToStorageWindow::Activate(const std::string& itemId, std::function<void()> onAccept,
                                   std::function<void()> onDismiss)
{
    // Made at the first call and used again by later ones, until the session ends.
    if (!slot<StorageDialog>()) slot<StorageDialog>() = new StorageDialog;
    atSessionEnd(&dropSlot<StorageDialog>);
    ModalDialog& window = *slot<StorageDialog>();
    const rt::MovieClip& clip = window.create("storageConfirmSymbol");
    const ItemData* item = QWBackend::items()->getItemById(itemId);
    Utilities::showText(clip, "buildingName", item->displayName());
    IconLoader(clip.find<rt::Sprite>("itemImage"), item);

    // Shared, because both handlers outlive this call and must see the same answer. It may be
    // empty, as onDismiss is optional.
    const auto answer = std::make_shared<std::function<void()>>(std::move(onDismiss));
    window.onClosed([answer] {
        if (*answer) (*answer)();
    });
    window.addCloseButton("cancel");
    window.addCloseButton();
    window.addButton("store", [&window, answer, onAccept = std::move(onAccept)] {
        *answer = onAccept;
        window.close();
    });
    window.closeWithRoom();
    window.open();
}

} // namespace game
