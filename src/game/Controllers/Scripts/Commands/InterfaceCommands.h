/*
 * Declares three steps on the interface: one makes clips tappable and can take that back, one
 * shows or hides clips, one locks or unlocks a button of the HUD.
 */
#pragma once

#include "game/Controllers/Scripts/Commands/BaseScriptCommand.h"
#include "game/Controllers/Scripts/UniversalCommandObject.h"

#include <vector>

namespace game::scripts {

// Lets the player tap these things while the tutorial lasts.
class MouseCommand : public BaseScriptCommand {
public:
    using BaseScriptCommand::BaseScriptCommand;
    void execute() override;
    void terminate() override;

private:
    // From the last execute(), which leaves out targets without a clip, so mc is set in each.
    std::vector<UniversalCommandObject> mAffectedObjects;
};

class SetHUDElementStateCommand : public BaseScriptCommand {
public:
    using BaseScriptCommand::BaseScriptCommand;
    void execute() override;
};

class SetHudButtonStateCommand : public BaseScriptCommand {
public:
    using BaseScriptCommand::BaseScriptCommand;
    void execute() override;
};

} // namespace game::scripts
