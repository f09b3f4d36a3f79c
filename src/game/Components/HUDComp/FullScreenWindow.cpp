/*
 * Watches one window and, whenever the top modal dialog changes, tests whether it has a parent and
 * is visible. When the answer changes, the window takes or releases a HiddenHud and moves a count
 * shared by all instances. The room renderer stays in modal mode while that count is above zero.
 */
#include "game/Components/HUDComp/FullScreenWindow.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"

namespace game {
namespace {

int filling = 0; // windows; one may open before the one it covers has made way

} // namespace

FullScreenWindow::FullScreenWindow(std::shared_ptr<rt::Sprite> window) : mWindow(std::move(window))
{
    ModalDialogsManager::cutRectangle(0, 0, ConfigurationManager::screenWidth(), ConfigurationManager::screenHeight(),
                                      *mWindow);
    ModalDialogsManager::addEventListener(ModalDialogEvents::TOP_MODAL_DIALOG_CHANGED, this, &FullScreenWindow::follow);
    follow();
}

FullScreenWindow::~FullScreenWindow() { fill(false); }

void FullScreenWindow::follow() { fill(mWindow->parent() && mWindow->visible()); }

void FullScreenWindow::fill(bool fills)
{
    // The optional is also this window's state. A repeated answer ends here, so the count moves
    // once per change and the destructor can call fill(false) whether or not the window was in
    // view.
    if (fills == mHiddenHud.has_value()) return;
    fills ? static_cast<void>(mHiddenHud.emplace()) : mHiddenHud.reset();
    // If window B opens before A has gone, the count runs 1, 2, 1 and the mode stays modal
    // throughout.
    filling += fills ? 1 : -1;
    if (HardwareRoomDisplay* renderer = HardwareRoomDisplay::instance())
        renderer->setRenderMode(filling > 0 ? HardwareRoomDisplay::RENDER_MODE_MODAL
                                            : HardwareRoomDisplay::RENDER_MODE_ALL);
}

} // namespace game
