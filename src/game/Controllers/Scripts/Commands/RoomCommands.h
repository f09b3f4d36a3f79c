#pragma once

#include "game/Controllers/Scripts/Commands/BaseScriptCommand.h"

namespace game::scripts {

// Changes an object as a quest would.
class ChangeContextCommand : public BaseScriptCommand {
public:
    using BaseScriptCommand::BaseScriptCommand;
    void execute() override;
};

// How long a building still works.
class SetMiningTimeCommand : public BaseScriptCommand {
public:
    using BaseScriptCommand::BaseScriptCommand;
    void execute() override;
};

class PlayAnimationCommand : public BaseScriptCommand {
public:
    using BaseScriptCommand::BaseScriptCommand;
    void execute() override;
};

// Sends somebody off, without waiting for the arrival.
class WalkCommand : public BaseScriptCommand {
public:
    using BaseScriptCommand::BaseScriptCommand;
    void execute() override;
};

} // namespace game::scripts
