/*
 * Opens the confirmation on a global event; the view's buttons come back through cancel, which
 * closes it, and quit, which ends the program.
 */
#include "game/Components/CloseConfirmComp/CloseConfirmWindow.h"

#include "game/Controllers/Scripts/Commands/BaseScriptCommand.h"
#include "game/Events/WindowOpenEvent.h"
#include "game/Helpers/TutorialHelper.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"

namespace game {

CloseConfirmWindow::CloseConfirmWindow() : mView(*this)
{
    GlobalEvents::addEventListener(WindowOpenEvent::ON_CLOSE_CONFIRM_WINDOW_OPEN, this, &CloseConfirmWindow::open);
}

void CloseConfirmWindow::open()
{
    // A second request while the window is open changes nothing, so its clip and buttons aren't
    // made twice.
    if (mView.isActive()) return;
    // Above the tutorial's dialogue, while it is shown.
    const auto dialog = TutorialHelper::isTutorialComplete() ? nullptr : BaseScriptCommand::tutorialMC();
    mView.activate(dialog && dialog->stage() && dialog->visible() ? dialog : nullptr);
}

void CloseConfirmWindow::cancel() { mView.deactivate(); }

void CloseConfirmWindow::quit() { rt::runtime().exit(); }

} // namespace game
