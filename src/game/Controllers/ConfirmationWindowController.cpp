/*
 * Shows a given window as a question and connects up to three buttons to two handlers. A tap runs
 * the handler, if any, and then closes the window.
 */
#include "game/Controllers/ConfirmationWindowController.h"

#include "runtime/display/MovieClip.h"

namespace game {

void ConfirmationWindowController::confirm(const std::shared_ptr<rt::MovieClip>& window, std::function<void()> onOk,
                                           std::function<void()> onCancel)
{
    mWindow.create(window);
    addButton("okButton", onOk);
    addButton("cancelButton", onCancel);
    addButton("closeButton", onCancel);
    mWindow.open();
}

void ConfirmationWindowController::addButton(const char* name, const std::function<void()>& handler)
{
    if (!mWindow.mc()->find(name)) return;
    // Remembers its own window, so that closing can be skipped when the handler has opened
    // another.
    mWindow.addButton(name, [this, handler, window = mWindow.mc()] {
        if (handler) handler();
        if (mWindow.mc() == window) mWindow.close(); // the handler may have asked the next question
    });
}

} // namespace game
