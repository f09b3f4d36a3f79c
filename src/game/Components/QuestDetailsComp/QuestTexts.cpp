/*
 * Writes the title, summary and hint into the window once; from then on the two pointer listeners
 * call showHint(), which swaps summary and hint.
 */
#include "game/Components/QuestDetailsComp/QuestTexts.h"

#include "game/BackendInterfaces/IQuest.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/display/InputEvents.h"
#include "runtime/display/MovieClip.h"

namespace game {

QuestTexts::QuestTexts(const rt::MovieClip& window, const IQuest& quest)
    : mHint(window.find<rt::MovieClip>("hint")),
      mSummaryText(window.find("questDescriptionSymbol")),
      mHintText(window.find("questHintSymbol"))
{
    Utilities::showText(window, "questTitle.displayName", quest.questTitle());
    Utilities::showText(window, "questDescriptionSymbol.TF", quest.summary());
    Utilities::showText(window, "questHintSymbol.TF", quest.hint());
    // With the bulb hidden there is nothing to point at, so an empty hint doesn't take the
    // summary's place.
    mHint->setVisible(!quest.hint().empty());
    mHint->listen(rt::MouseEvent::ROLL_OVER, this, [this](rt::Event&) { showHint(true); });
    mHint->listen(rt::MouseEvent::ROLL_OUT, this, [this](rt::Event&) { showHint(false); });
    // Sets the starting state outright, so it doesn't depend on which of the two texts the symbol
    // shows by itself.
    showHint(false);
}

void QuestTexts::showHint(bool shown)
{
    mHint->gotoAndStop(shown ? "mouseOver" : "mouseOut");
    mHintText->setVisible(shown);
    mSummaryText->setVisible(!shown);
}

} // namespace game
