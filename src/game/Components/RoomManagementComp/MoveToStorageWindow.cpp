#include "game/Components/RoomManagementComp/MoveToStorageWindow.h"

#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Items/Data/ItemData.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/Components/IconLoaderComp/IconData.h"
#include "game/Components/IconLoaderComp/IconLoader.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/Runtime.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

#include <vector>

namespace game {
namespace {

struct OpenWindow {
    std::shared_ptr<rt::MovieClip> clip;
    std::vector<std::unique_ptr<KVNButton>> buttons;
};

} // namespace

void MoveToStorageWindow::Activate(const std::string& itemId, std::function<void()> onAccept,
                                   std::function<void()> onDismiss)
{
    const auto window = std::make_shared<OpenWindow>();
    window->clip = Symbols::getSymbol("storageConfirmSymbol");
    const ItemData* item = QWBackend::items()->getItemById(itemId);
    const auto name = window->clip->find<rt::TextField>("buildingName");
    Utilities::setDefaultTextFieldStyle(name.get());
    name->setText(item->displayName());
    IconLoader(window->clip->find<rt::Sprite>("itemImage"), item);

    // The buttons hold the window until one of them has closed it.
    const auto closeWith = [window](std::function<void()> answer) {
        return [window, answer = std::move(answer)] {
            if (window->buttons.empty()) return;
            ModalDialogsManager::removeModalWindow(window->clip);
            rt::runtime().loop->post([kept = std::make_shared<OpenWindow>(std::move(*window))] {});
            window->buttons.clear();
            if (answer) answer();
        };
    };
    const auto addButton = [&](const char* button, const std::function<void()>& close) {
        window->buttons.push_back(std::make_unique<KVNButton>(window->clip->find<rt::MovieClip>(button)));
        window->buttons.back()->setClickHandler([close](rt::MouseEvent&) { close(); });
    };
    const std::function<void()> dismiss = closeWith(std::move(onDismiss));
    addButton("store", closeWith(std::move(onAccept)));
    addButton("cancel", dismiss);
    addButton("closeButton", dismiss);
    ModalDialogsManager::addModalWindow(window->clip, true, dismiss);
}

} // namespace game
