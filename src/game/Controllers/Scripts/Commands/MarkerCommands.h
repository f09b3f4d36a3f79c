#pragma once

#include "game/Controllers/Scripts/Commands/BaseScriptCommand.h"

namespace game::scripts {

// Does nothing: a name that scripts may use, or a mark.
class NothingCommand : public BaseScriptCommand {
public:
    using BaseScriptCommand::BaseScriptCommand;
    void execute() override { complete(); }
};

// Ends what a skip leaves out.
class EndOfIfCommand : public NothingCommand {
public:
    using NothingCommand::NothingCommand;
};

// The runner undoes all steps since the last one of these.
class ClearCommand : public NothingCommand {
public:
    using NothingCommand::NothingCommand;
};

// The runner leaves out the steps up to the next EndOfIf when the target exists.
class IfExitsSkipCommand : public NothingCommand {
public:
    using NothingCommand::NothingCommand;
    bool meetsCondition() const;
};

} // namespace game::scripts
