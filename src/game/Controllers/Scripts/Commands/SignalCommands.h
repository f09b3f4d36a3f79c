#pragma once

#include "game/Controllers/Scripts/Commands/BaseScriptCommand.h"

namespace game::scripts {

class DispatchGlobalEventCommand : public BaseScriptCommand {
public:
    using BaseScriptCommand::BaseScriptCommand;
    void execute() override;
};

// An effect, or other music.
class PlaySoundCommand : public BaseScriptCommand {
public:
    using BaseScriptCommand::BaseScriptCommand;
    void execute() override;
};

// Tells the analytics services how far the player has come.
class SwrveReportCommand : public BaseScriptCommand {
public:
    using BaseScriptCommand::BaseScriptCommand;
    void execute() override;
};

} // namespace game::scripts
