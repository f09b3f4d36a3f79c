#pragma once

#include "game/Controllers/Scripts/Commands/BaseScriptCommand.h"

namespace game {
class InteractiveObject;
}

namespace game::scripts {

// Changes an object as a quest would. A room that is made anew while the script runs keeps the change.
class ChangeContextCommand : public BaseScriptCommand {
public:
    using BaseScriptCommand::BaseScriptCommand;
    void execute() override;

private:
    void change(InteractiveObject& object) const;
    void onRoomLoaded();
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
