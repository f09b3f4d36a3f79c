#pragma once

#include "game/Controllers/Scripts/Commands/BaseScriptCommand.h"
#include "runtime/loop/Loop.h"

namespace game {
class DynamicPlacementObject;
}

namespace game::scripts {

class WaitCommand : public BaseScriptCommand {
public:
    using BaseScriptCommand::BaseScriptCommand;
    void execute() override;
};

// Something can be found, now or later.
class ItemLoadedCommand : public BaseScriptCommand {
public:
    using BaseScriptCommand::BaseScriptCommand;
    void execute() override;
};

// The store shows its wares: on phones only when a tab has been chosen.
class StoreItemsLoadedCommand : public BaseScriptCommand {
public:
    using BaseScriptCommand::BaseScriptCommand;
    void execute() override;
};

// Somebody has come to a place, or stands still for good.
class ReachTargetCommand : public BaseScriptCommand {
public:
    using BaseScriptCommand::BaseScriptCommand;
    void execute() override;

private:
    void onFrame();
    void finish();

    std::weak_ptr<const DynamicPlacementObject> mWho;
    rt::Point mTarget, mLastTile;
    int mStillFrames = 0; // left
};

} // namespace game::scripts
