#include "game/Components/HUDComp/FullScreenWindow.h"

#include "game/Application/AppKernel.h"
#include "game/Components/HUDComp/IHUDPublic.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"

#include <utility>

namespace game {

FullScreenWindow::FullScreenWindow(std::shared_ptr<rt::Sprite> window) : mWindow(std::move(window))
{
    const rt::Rect area = mWindow->getBounds(mWindow->parent());
    ModalDialogsManager::cutRectangle(area.x, area.y, area.width, area.height);
    ModalDialogsManager::addEventListener(ModalDialogEvents::TOP_MODAL_DIALOG_CHANGED, this, &FullScreenWindow::follow);
    follow();
}

FullScreenWindow::~FullScreenWindow() { fill(false); }

void FullScreenWindow::follow() { fill(ModalDialogsManager::activeModal() == mWindow); }

void FullScreenWindow::fill(bool fills)
{
    if (fills == std::exchange(mFills, fills) || !AppKernel::hud()) return;
    HardwareRoomDisplay::instance()->setRenderMode(fills ? HardwareRoomDisplay::RENDER_MODE_MODAL
                                                         : HardwareRoomDisplay::RENDER_MODE_ALL);
    fills ? AppKernel::hud()->hide() : AppKernel::hud()->show();
}

} // namespace game
