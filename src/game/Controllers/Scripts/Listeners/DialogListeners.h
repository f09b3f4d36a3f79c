#pragma once

#include "game/Controllers/Scripts/Commands/BaseScriptCommand.h"

#include <vector>

namespace game {
class KVNButton;
}

namespace game::scripts {

// The player taps a button of the tutorial's dialogue.
class WaitDialogEventCommand : public BaseScriptCommand {
public:
    explicit WaitDialogEventCommand(pugi::xml_node data);
    ~WaitDialogEventCommand() override;
    void execute() override;
    void terminate() override;

private:
    void makeButtons(rt::DisplayObjectContainer& container);

    std::vector<std::unique_ptr<KVNButton>> mButtons;
};

// The bar of the tutorial's dialogue fills.
class RunProgressBarCommand : public BaseScriptCommand {
public:
    using BaseScriptCommand::BaseScriptCommand;
    void execute() override;

private:
    void onFrame();

    std::shared_ptr<rt::MovieClip> mBar;
    double mTimeLeft = 0; // seconds
};

} // namespace game::scripts
