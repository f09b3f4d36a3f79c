/*
 * Shows sentences from a JSON file in a text field, changing them on a timer and starting over
 * after the last. The constructor loads them; activate shows the first at once and starts the
 * timer.
 */
#include "game/Components/EntrySentenceComp/EntrySentence.h"

#include "game/Backend/ContentLoader/ContentLoaderManager.h"
#include "game/Backend/Core.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/Runtime.h"
#include "runtime/display/TextField.h"

namespace game {
namespace {

constexpr double USUAL_DELAY_MS = 4000;

} // namespace

EntrySentence::EntrySentence() : mTimer(*rt::runtime().loop, USUAL_DELAY_MS)
{
    const rt::Json& file = Core::contentLoader()->getJsonFileContent("entrySentence.json");
    for (const rt::Json& sentence : file["sentence"].items()) mSentences.push_back(sentence.asText());
    // A delay of zero or less keeps the usual 4000 ms.
    if (const double delay = file["delay"].asNumber(); delay > 0) mTimer.setPeriod(delay);
}

void EntrySentence::activate(std::shared_ptr<rt::TextField> textField)
{
    // Also protects showNext, which would index an empty list and divide by zero.
    if (mSentences.empty()) return;
    mTextField = std::move(textField);
    mTextField->setVisible(true);
    Utilities::setDefaultTextFieldStyle(mTextField.get());
    mNext = 0;
    showNext();
    mTimer.onTick(this, [this] { showNext(); });
    mTimer.start();
}

void EntrySentence::showNext()
{
    mTextField->setText(mSentences[mNext]);
    // Three sentences run 0, 1, 2, 0.
    mNext = (mNext + 1) % mSentences.size();
}

void EntrySentence::deactivate()
{
    mTimer.stop();
    // The field is null if activate found no sentences or wasn't called.
    if (mTextField) mTextField->setVisible(false);
}

} // namespace game
