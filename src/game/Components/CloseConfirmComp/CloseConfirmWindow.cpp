#include "game/Components/CloseConfirmComp/CloseConfirmWindow.h"

#include "game/Controllers/Scripts/Commands/BaseScriptCommand.h"
#include "game/Events/WindowOpenEvent.h"
#include "game/Helpers/TutorialHelper.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"
#include "runtime/display/MovieClip.h"

namespace game {

CloseConfirmWindow::CloseConfirmWindow() : mView(*this)
{
    GlobalEvents::addEventListener(WindowOpenEvent::ON_CLOSE_CONFIRM_WINDOW_OPEN, this, &CloseConfirmWindow::open);
}

void CloseConfirmWindow::open()
{
    if (mView.isActive()) return;
    mView.activate();
    mLayer = TutorialHelper::isTutorialComplete() ? nullptr : BaseScriptCommand::tutorialMC();
    ModalDialogsManager::addModalWindow(
        mView.mc(), true, [this] { cancel(); }, mLayer.get());
    if (mLayer) mView.mc()->setPosition(mView.mc()->x() - mLayer->x(), mView.mc()->y() - mLayer->y());
}

void CloseConfirmWindow::cancel()
{
    if (!mView.isActive()) return;
    ModalDialogsManager::removeModalWindow(mView.mc(), mLayer.get());
    mView.deactivate();
    mLayer.reset();
}

void CloseConfirmWindow::quit() { rt::runtime().exit(); }

} // namespace game
