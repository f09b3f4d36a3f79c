#pragma once

#include "runtime/events/Owner.h"

#include <functional>
#include <memory>
#include <vector>

namespace rt {
class MovieClip;
}

namespace game {

class KVNButton;

// Asks a question in a window, one at a time.
class ConfirmationWindowController : public rt::Owner {
public:
    ConfirmationWindowController();
    ~ConfirmationWindowController() override;

    // `window` has an "okButton", and may have "cancelButton" and "closeButton". Closing it from
    // outside calls neither handler.
    void confirm(const std::shared_ptr<rt::MovieClip>& window, std::function<void()> onOk = nullptr,
                 std::function<void()> onCancel = nullptr);

private:
    void addButton(const char* name, const std::function<void()>& handler);
    void close();

    std::shared_ptr<rt::MovieClip> mWindow;
    std::vector<std::unique_ptr<KVNButton>> mButtons;
};

} // namespace game
