/*
 * Writes a quest's remaining time into a text field once when built and then on each tick of a
 * one-second timer. The quest is held by reference and must outlive the countdown.
 */
#include "game/Components/QuestDetailsComp/QuestCountdown.h"

#include "game/BackendInterfaces/IQuest.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/Runtime.h"
#include "runtime/display/TextField.h"

#include <algorithm>

namespace game {
namespace {

constexpr double SECOND_MS = 1000;

} // namespace

QuestCountdown::QuestCountdown(std::shared_ptr<rt::TextField> text, const IQuest& quest,
                               std::function<void()> onChanged)
    : mText(std::move(text)), mQuest(quest), mOnChanged(std::move(onChanged)), mTimer(*rt::runtime().loop, SECOND_MS)
{
    Utilities::setDefaultTextFieldStyle(mText.get());
    // Without this the field would keep its old text for the first second.
    show();
    mTimer.onTick(this, [this] {
        show();
        if (mOnChanged) mOnChanged();
    });
    mTimer.start();
}

void QuestCountdown::show()
{
    // Never below zero, and fractions are cut off: 59.9 shows as 59, -3 as 0.
    const int seconds = static_cast<int>(std::max(0.0, mQuest.secondsLeft()));
    mText->setText(Utilities::convertSeondosToClockDisplay(seconds));
}

} // namespace game
