#pragma once

#include "game/UIUtilities/ModalDialogs/ModalDialog.h"
#include "runtime/loop/Loop.h"

#include <optional>

namespace game {

class IOptions;

// The options window as the player sees it. Its clip is there for good, its buttons while it is open.
class OptionsUI : public rt::Owner {
public:
    using Clip = std::shared_ptr<rt::MovieClip>;

    explicit OptionsUI(IOptions& logic);
    ~OptionsUI() override;

    void activate();
    void deactivate() { mWindow.close(); }

    Clip soundOnButton() const;
    Clip soundOffButton() const;
    Clip musicOnButton() const;
    Clip musicOffButton() const;

private:
    using Operation = void (IOptions::*)();

    void leaveOutRows();
    void addButton(const char* path, Operation operation);
    void showGameServices();
    void refreshGameServices();
    void onMouseDown();
    void onMouseUp();

    IOptions& mLogic;
    Clip mClip;
    ModalDialog mWindow;
    rt::Timer mRefreshTimer;
    std::optional<double> mPressedAt; // milliseconds
};

} // namespace game
