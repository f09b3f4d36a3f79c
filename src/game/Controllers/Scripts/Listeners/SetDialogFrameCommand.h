#pragma once

#include "game/Controllers/Scripts/Commands/BaseScriptCommand.h"

namespace game::scripts {

// Turns the tutorial's dialogue to a page, lays the page out for the screen, and waits until
// nothing moves there any more.
class SetDialogFrameCommand : public BaseScriptCommand {
public:
    using BaseScriptCommand::BaseScriptCommand;
    void execute() override;
    void terminate() override;

private:
    void layOut();
    void centerOnScreen();
    rt::Point pinCorners(); // returns where the corner that was pinned last has gone
    void center();
    void drawRim();
    void pinSides();
    void placeClickBlocker(rt::Point corner);
    void onFrame();

    std::shared_ptr<rt::MovieClip> mDialog; // null while not waiting
    int mLastFrame = -1;
};

} // namespace game::scripts
