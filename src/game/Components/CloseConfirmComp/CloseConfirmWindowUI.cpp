#include "game/Components/CloseConfirmComp/CloseConfirmWindowUI.h"

#include "game/Components/CloseConfirmComp/ICloseConfirmWindow.h"
#include "runtime/display/MovieClip.h"

namespace game {

void CloseConfirmWindowUI::activate(std::shared_ptr<rt::Sprite> layer)
{
    rt::MovieClip& clip = mWindow.create("CloseConfirmSymbol");
    mWindow.addButton("leaveBtn", [this] { mLogic.quit(); });
    mWindow.addButton("cancelBtn", [this] { mLogic.cancel(); });
    mWindow.open({.layer = layer});
    clip.addEventListener("removedFromStage", &mWindow, &ModalDialog::close); // the dialogue may go on without it
    if (layer) clip.setPosition(clip.x() - layer->x(), clip.y() - layer->y());
}

} // namespace game
