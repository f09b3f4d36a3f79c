/*
 * Queues speeches when an interaction starts and shows them one at a time when an interaction
 * completes. onStartInteraction() appends to mSpeeches, and showNext() opens a window for the
 * first entry. Closing that window removes the entry and calls showNext() again, until the queue
 * is empty.
 */
#include "game/Components/QuestStepDialogComp/QuestStepDialog.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Interactions/Events/StartInteractionEvent.h"
#include "game/Backend/Quests/Data/Conditions/BaseSpecificObjectCondition.h"
#include "game/BackendInterfaces/IInteractionManager.h"
#include "game/BackendInterfaces/IQuest.h"
#include "game/BackendInterfaces/IQuestGoal.h"
#include "game/Components/IconLoaderComp/ClipLoader.h"
#include "game/Components/InteractionProgressComp/InteractionProgress.h"
#include "game/Components/RoomManagementComp/Objects/InteractiveObject.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Controllers/QuestController.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/GlobalEvents.h"
#include "game/utils/URLTranslator.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {
namespace {

constexpr double BUTTON_MARGINS = 30; // beside its text

} // namespace

QuestStepDialog::QuestStepDialog()
{
    QWBackend::interactions()->addEventListener(InteractionsEvents::ON_START_INTERACTION, this,
                                                &QuestStepDialog::onStartInteraction);
    GlobalEvents::addEventListener(InteractionProgress::COMPLETE_INTERACTION_EVENT, this, &QuestStepDialog::showNext);
}

void QuestStepDialog::onStartInteraction(StartInteractionEvent& event)
{
    const auto object =
        std::dynamic_pointer_cast<InteractiveObject>(AppKernel::room()->getRoomObject(event.objectId()));
    // Null when the room has no such object or when it is of another kind; neither has a step to
    // speak about.
    if (!object) return;
    for (const IQuest* quest : AppKernel::quest()->getActiveQuestsInCurrentVenue())
        for (const IQuestGoal* goal : quest->getGoals()) {
            if (goal->isComplete()) continue;
            for (const IQuestCondition* each : goal->getConditions()) {
                const auto* condition = dynamic_cast<const BaseSpecificObjectCondition*>(each);
                // Passes over conditions of other types, those already met and those about another
                // object. Each one that remains adds its own speech, so an object that two goals
                // ask for can queue two.
                if (!condition || condition->isComplete() || condition->objectId() != event.objectId()) continue;
                if (const auto box = condition->getConditionStepDialog(object->currentStep()))
                    mSpeeches.push_back(
                        {box.attribute("narrator").value(), box.child_value(), box.attribute("buttonText").value()});
            }
        }
}

void QuestStepDialog::showNext()
{
    // A completed interaction may come while a speech is still open. Nothing is lost by returning,
    // as closing the window goes on with the queue.
    if (mSpeeches.empty() || mDialog.isOpen()) return;
    // The reference holds even if speeches are appended meanwhile, since push_back() on a deque
    // leaves references to its elements valid.
    const Speech& speech = mSpeeches.front();
    rt::MovieClip& window = mDialog.create("NarratorDialogueSymbol");
    window.stop();
    loadClipInto(window.find<rt::Sprite>("narratorSymbol.narrator"),
                 URLTranslator::getNarratorDialogURL(speech.narrator));
    Utilities::showText(window, "dialogueText", speech.text);
    window.find<rt::TextField>("buttonTextContainer.buttonText")->setAutoSize("center");
    Utilities::showText(window, "buttonTextContainer.buttonText", speech.buttonText);
    // Must come after the text is set, because it measures the width that the text has taken.
    fitButton(window);
    mDialog.addCloseButton("okBtn");
    mDialog.onClosed([this] {
        // The entry is removed first, or showNext() would show the same speech again. With two
        // queued, the first closing opens the second, and the second closing finds the queue empty
        // and ends the chain.
        mSpeeches.pop_front();
        showNext();
    });
    mDialog.open();
}

// The text lies over the button, and takes no part in its looks.
void QuestStepDialog::fitButton(rt::MovieClip& window) const
{
    const auto text = window.find<rt::Sprite>("buttonTextContainer");
    // Lets taps on the text through to the button beneath.
    text->mouseEnabled = text->mouseChildren = false;
    const auto button = window.find("okBtn");
    // The button is widened only, not narrowed. Text of 150 and margins of 30 on a button of 120
    // lack 60: the width becomes 180, and the button moves left by 30 so that it grows equally on
    // both sides.
    const double missing = text->width() + BUTTON_MARGINS - button->width();
    if (missing <= 0) return;
    button->setWidth(button->width() + missing);
    button->setX(button->x() - missing / 2);
}

} // namespace game
