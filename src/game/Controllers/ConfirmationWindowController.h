#pragma once

#include "game/UIUtilities/ModalDialogs/ModalDialog.h"

namespace game {

// Asks a question in a window, one at a time.
class ConfirmationWindowController : public rt::Owner {
public:
    // `window` has an "okButton", and may have "cancelButton" and "closeButton". Closing it from
    // outside calls neither handler.
    void confirm(const std::shared_ptr<rt::MovieClip>& window, std::function<void()> onOk = nullptr,
                 std::function<void()> onCancel = nullptr);

private:
    void addButton(const char* name, const std::function<void()>& handler);

    ModalDialog mWindow;
};

} // namespace game
