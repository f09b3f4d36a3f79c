#pragma once

#include "game/Controllers/Scripts/Listeners/EventListenerCommand.h"

#include <set>

namespace game {
class InteractiveObject;
class PickedLootEvent;
} // namespace game

namespace game::scripts {

class RoomLoadedCommand : public EventListenerCommand {
public:
    using EventListenerCommand::EventListenerCommand;
    void execute() override;
};

// The player wants to work on an object: a confirmed tap.
class PreInteractCommand : public EventListenerCommand {
public:
    using EventListenerCommand::EventListenerCommand;
    void execute() override;
};

// The last step on an object is done.
class InteractCommand : public EventListenerCommand {
public:
    using EventListenerCommand::EventListenerCommand;
    void execute() override;
};

// What a building has made is collected.
class PickMiningGoodsCommand : public EventListenerCommand {
public:
    using EventListenerCommand::EventListenerCommand;
    void execute() override;
};

// A bought building stands.
class PlaceItemCommand : public EventListenerCommand {
public:
    using EventListenerCommand::EventListenerCommand;
    void execute() override;
};

class ApproveMakeshiftTrapPositionCommand : public EventListenerCommand {
public:
    using EventListenerCommand::EventListenerCommand;
    void execute() override;
};

// Each of these pieces of loot was picked up, in any order. What lay in a room that was made anew
// is gone, and in the backpack.
class PickItemsCommand : public BaseScriptCommand {
public:
    using BaseScriptCommand::BaseScriptCommand;
    void execute() override;

private:
    void onPicked(PickedLootEvent& event);
    void onRoomLoaded();
    void finishIfComplete();

    std::set<std::string> mMissing;
};

} // namespace game::scripts
