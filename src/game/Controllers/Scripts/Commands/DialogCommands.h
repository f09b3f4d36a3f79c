#pragma once

#include "game/Controllers/Scripts/Commands/BaseScriptCommand.h"

namespace game::scripts {

// Puts the tutorial's dialogue in front. The first step of this kind chooses its clip for all.
class AddDialogCommand : public BaseScriptCommand {
public:
    using BaseScriptCommand::BaseScriptCommand;
    void execute() override;
    void terminate() override;
};

class RemoveDialogCommand : public BaseScriptCommand {
public:
    using BaseScriptCommand::BaseScriptCommand;
    void execute() override;
};

// The part of the screen on which the page of the dialogue takes all taps goes.
void removeClickBlocker();

} // namespace game::scripts
