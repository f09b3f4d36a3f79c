#include "game/Components/CloseConfirmComp/CloseConfirmWindowUI.h"

#include "game/Components/CloseConfirmComp/ICloseConfirmWindow.h"
#include "game/Events/WindowCloseEvent.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/display/MovieClip.h"

namespace game {

void CloseConfirmWindowUI::activate(std::shared_ptr<rt::Sprite> layer)
{
    rt::MovieClip& clip = mWindow.create("CloseConfirmSymbol");
    mWindow.addButton("leaveBtn", [this] { mLogic.quit(); });
    mWindow.addButton("cancelBtn", [this] { mLogic.cancel(); });
    mWindow.onClosed(
        [] { GlobalEvents::dispatchEvent(WindowCloseEvent(WindowCloseEvent::ON_CLOSE_CONFIRM_WINDOW_CLOSE)); });
    mWindow.open({.layer = layer});
    clip.addEventListener("removedFromStage", &mWindow, &ModalDialog::close); // the dialogue may go on without it
    if (!layer) return;
    const double scale = layer->scaleX(); // the window has its place and size on the screen already
    clip.setPosition((clip.x() - layer->x()) / scale, (clip.y() - layer->y()) / scale);
    clip.setScale(clip.scaleX() / scale);
}

} // namespace game
