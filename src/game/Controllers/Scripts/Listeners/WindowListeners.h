#pragma once

#include "game/Controllers/Scripts/Listeners/EventListenerCommand.h"

namespace game::scripts {

class WaitForGlobalEventCommand : public EventListenerCommand {
public:
    using EventListenerCommand::EventListenerCommand;
    void execute() override;
};

// The menu that phones have in place of the HUD's buttons.
class DropDownMenuOpenedCommand : public EventListenerCommand {
public:
    using EventListenerCommand::EventListenerCommand;
    void execute() override;
};

class OpenStoreCommand : public EventListenerCommand {
public:
    using EventListenerCommand::EventListenerCommand;
    void execute() override;
};

// A building is chosen, and follows the pointer.
class PrePurchaseCommand : public EventListenerCommand {
public:
    using EventListenerCommand::EventListenerCommand;
    void execute() override;
};

} // namespace game::scripts
