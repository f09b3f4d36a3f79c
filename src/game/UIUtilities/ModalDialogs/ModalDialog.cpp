/*
 * Takes a window from create() through its buttons and contents to open(), which hands the clip to
 * ModalDialogsManager for display. Close buttons, a tap beside the window and leaving the room
 * lead to close(), which empties the object so that it can hold another window.
 */
#include "game/UIUtilities/ModalDialogs/ModalDialog.h"

#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/Controllers/SoundController.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"
#include "runtime/display/MovieClip.h"

#include <stdexcept>

namespace game {

ModalDialog::~ModalDialog()
{
    // The stack may already be reset, hence the second check. The closed handler doesn't run here.
    if (mIsOpen && ModalDialogsManager::isModalActive()) ModalDialogsManager::removeModalWindow(mClip, mLayer.get());
}

rt::MovieClip& ModalDialog::create(const std::string& symbol)
{
    auto clip = Symbols::getSymbol(symbol);
    if (!clip) throw std::invalid_argument("there is no symbol " + Symbols::instance()->getSymbolName(symbol));
    return create(std::move(clip));
}

rt::MovieClip& ModalDialog::create(std::shared_ptr<rt::MovieClip> clip)
{
    while (mClip) close(); // its owner may answer with the next one
    mClip = std::move(clip);
    return *mClip;
}

KVNButton& ModalDialog::addButton(const std::string& path, Action action, ButtonOptions options)
{
    // Needs a clip, so create() comes first.
    const auto clip = mClip->find<rt::MovieClip>(path);
    if (!clip) throw std::invalid_argument("the window " + mClip->name + " has no button " + path);
    const auto& button = mButtons.emplace_back(std::make_shared<KVNButton>(clip, options));
    button->setClickHandler([action = std::move(action)](rt::MouseEvent&) { action(); });
    return *button;
}

KVNButton& ModalDialog::addCloseButton(const std::string& path)
{
    return addButton(path, [this] { close(); });
}

void ModalDialog::closeWithRoom() { GlobalEvents::addEventListener(RoomEvent::LEAVE_ROOM, this, &ModalDialog::close); }

void ModalDialog::open(Stacking stacking)
{
    if (mIsOpen) return;
    mIsOpen = true;
    // Kept because close() must remove the window from the same layer it was added to.
    mLayer = std::move(stacking.layer);
    Action onTapOut;
    if (stacking.closesOnTapOut) onTapOut = [this] { close(); };
    ModalDialogsManager::addModalWindow(mClip, stacking.hidePrevious, std::move(onTapOut), mLayer.get());
    SoundController::playSoundEffect(SoundController::SFX_WINDOW_OPEN);
}

void ModalDialog::close()
{
    if (!mClip) return;
    // The members are emptied before anything is called, so a nested close() returns at once and
    // the closed handler can create the next window in this object.
    const auto clip = std::exchange(mClip, nullptr);
    const auto layer = std::exchange(mLayer, nullptr);
    const Action onClosed = std::exchange(mOnClosed, nullptr);
    for (const auto& button : mButtons) button->deactivate(); // the clip may open again before they go
    // The running click handler may belong to one of these buttons. The empty task owns them until
    // the loop is done with it, so they outlive the call.
    rt::runtime().loop->post([buttons = std::exchange(mButtons, {}), contents = std::exchange(mContents, {})] {});
    // A window that was never opened ends here, without sound or handler.
    if (!std::exchange(mIsOpen, false)) return;
    ModalDialogsManager::removeModalWindow(clip, layer.get());
    SoundController::playSoundEffect(SoundController::SFX_NO_BTN);
    if (onClosed) onClosed();
}

} // namespace game
