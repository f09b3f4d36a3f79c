#include "game/Controllers/ConfirmationWindowController.h"

#include "game/UIUtilities/KVNButton.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "runtime/display/MovieClip.h"

#include <utility>

namespace game {

ConfirmationWindowController::ConfirmationWindowController() = default;
ConfirmationWindowController::~ConfirmationWindowController() = default;

void ConfirmationWindowController::confirm(const std::shared_ptr<rt::MovieClip>& window, std::function<void()> onOk,
                                           std::function<void()> onCancel)
{
    close();
    mWindow = window;
    addButton("okButton", onOk);
    addButton("cancelButton", onCancel);
    addButton("closeButton", onCancel);
    ModalDialogsManager::addModalWindow(window, true, [this] { close(); });
}

void ConfirmationWindowController::addButton(const char* name, const std::function<void()>& handler)
{
    const auto clip = mWindow->find<rt::MovieClip>(name);
    if (!clip) return;
    auto& button = mButtons.emplace_back(std::make_unique<KVNButton>(clip));
    button->setClickHandler([this, handler, window = mWindow](rt::MouseEvent&) {
        if (handler) handler();
        if (mWindow == window) close(); // the handler may have asked the next question
    });
}

void ConfirmationWindowController::close()
{
    const auto window = std::exchange(mWindow, nullptr);
    mButtons.clear();
    ModalDialogsManager::removeModalWindow(window);
}

} // namespace game
