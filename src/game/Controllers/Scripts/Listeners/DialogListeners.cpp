/*
 * Holds the script until something happens in the tutorial's dialogue: a tap on one of its
 * buttons, or the end of a timed bar. Both steps set up in execute() and complete later, from a
 * handler. Without a dialogue the first completes at once, while the second throws.
 */
#include "game/Controllers/Scripts/Listeners/DialogListeners.h"

#include "game/UIUtilities/KVNButton.h"
#include "game/UIUtilities/TimeManager.h"
#include "game/utils/GlobalEvents.h"

#include <algorithm>
#include <stdexcept>

namespace game::scripts {

WaitDialogEventCommand::WaitDialogEventCommand(pugi::xml_node data) : BaseScriptCommand(data) {}
// Defined here because deleting the buttons needs the full KVNButton, which the header only
// declares.
WaitDialogEventCommand::~WaitDialogEventCommand() = default;

void WaitDialogEventCommand::execute()
{
    const auto dialog = tutorialMC();
    if (!dialog) return complete();
    dialog->interactable = true;
    dialog->setVisible(true);
    makeButtons(*dialog);
}

void WaitDialogEventCommand::makeButtons(rt::DisplayObjectContainer& container)
{
    for (const auto& child : container.children()) {
        const auto clip = std::dynamic_pointer_cast<rt::MovieClip>(child);
        // A clip that matches isn't searched for further buttons; other containers are, to any
        // depth.
        if (clip && clip->name.find("Button") != std::string::npos) {
            mButtons.push_back(std::make_unique<KVNButton>(clip));
            mButtons.back()->setClickHandler([this](rt::MouseEvent&) {
                terminate();
                complete();
            });
        } else if (auto* inner = dynamic_cast<rt::DisplayObjectContainer*>(child.get())) {
            makeButtons(*inner);
        }
    }
}

void WaitDialogEventCommand::terminate() { mButtons.clear(); }

void RunProgressBarCommand::execute()
{
    mBar = tutorialMC() ? tutorialMC()->find<rt::MovieClip>("progressSymbol") : nullptr;
    if (!mBar) throw std::runtime_error("RunProgressBar: the dialogue has no progressSymbol on this page");
    mTimeLeft = number("time");
    mBar->gotoAndStop(1);
    mBar->setAlpha(1);
    GlobalEvents::addEventListener("enterFrame", this, &RunProgressBarCommand::onFrame);
}

void RunProgressBarCommand::onFrame()
{
    const double total = number("time");
    mTimeLeft -= TimeManager::ellapsedTime();
    // With a time of 4 and 1 second left this is 75. A time that is missing or not above 0 gives
    // 100, so the bar is full on the first frame.
    const double percent = total > 0 ? 100 - 100 * mTimeLeft / total : 100;
    mBar->gotoAndStop(std::clamp(static_cast<int>(std::lround(percent)), 1, 100));
    // Tested before rounding: 99.6 already shows frame 100, but the step waits on.
    if (percent < 100) return;
    GlobalEvents::removeEventListener("enterFrame", this, &RunProgressBarCommand::onFrame);
    mBar->removeFromParent();
    mBar.reset();
    complete();
}

} // namespace game::scripts
