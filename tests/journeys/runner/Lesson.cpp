/*
 * Follows the tutorial's script while a pupil plays it, and turns an uncaught error, a refusal by
 * the server or a standstill into a Problem. check() compares the script's current step with the
 * one it remembers: a new step brings a fresh count of moments and a fresh snapshot of belongings,
 * an unchanged one uses the count up. The listener just stores an error's text, so the error
 * surfaces at the next check() and not while the event is being handled.
 */
#include "Lesson.h"

#include "Words.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/BackendInterfaces/IOwnedItem.h"
#include "game/Controllers/Scripts/Listeners/RoomListeners.h"
#include "game/Controllers/Scripts/ScriptsController.h"
#include "game/Helpers/TutorialHelper.h"
#include "game/QWBackend.h"
#include "runtime/events/UncaughtErrors.h"

#include <algorithm>
#include <utility>

namespace journey {
namespace {

constexpr int MOST_MOMENTS = 100; // about two minutes

const game::BaseScriptCommand* currentStep()
{
    const auto* scripts = game::AppKernel::scriptsController();
    return scripts ? scripts->currentStep() : nullptr;
}

std::string place()
{
    const auto* step = currentStep();
    if (!step) return " while no script runs";
    const auto page = game::BaseScriptCommand::tutorialMC();
    const bool isShown = page && page->stage() && page->visible();
    return " at " + step->describe() +
           (isShown ? " with the page \"" + page->currentLabel() + "\"" : " without a page");
}

// Energy grows by itself.
std::map<std::string, unsigned> belongings()
{
    std::map<std::string, unsigned> counts;
    for (const auto& item : game::QWBackend::inventory()->getOwnedItems()) counts[item->itemId()] = item->itemCount();
    counts.erase(game::SpecialItemsTypes::ENERGY);
    return counts;
}

} // namespace

Lesson::Lesson(Hands& hands) : mHands(hands), mPupil(hands)
{
    rt::uncaughtErrors().listen(
        rt::UncaughtErrorEvent::UNCAUGHT_ERROR, this,
        [this](rt::Event& event) { mError = dynamic_cast<rt::UncaughtErrorEvent&>(event).text; }, {.priority = 1});
}

bool Lesson::isOver() { return game::TutorialHelper::isTutorialComplete(); }

void Lesson::check()
{
    // The error comes first, so its text is reported even when the script stands still because of
    // it.
    if (!mError.empty()) throw Problem("an error" + place() + ": " + mError);
    for (const char* window : {"LostConnectionSymbol", "ErrorMessageSymbol"})
        if (mHands.find(window)) throw Problem("the server has refused what the game told it" + place());
    if (currentStep() != mStep) noteStep();
    // A new step counts as 1 on the check that notices it, so its 100th check still passes and the
    // 101st throws.
    if (++mMoments > MOST_MOMENTS)
        throw Problem("the tutorial stands still" + place() + "; the pupil " + mPupil.lastDeeds());
}

void Lesson::noteStep()
{
    const auto* last = std::exchange(mStep, currentStep());
    const auto before = std::exchange(mBelongings, belongings());
    mMoments = 0;
    mPupil.forgetDeeds();
    // An item that the player didn't have before counts from 0.
    const auto hasGrown = [&](const auto& item) {
        const auto had = before.find(item.first);
        return item.second > (had == before.end() ? 0 : had->second);
    };
    // The snapshot dates from when the picking step was first seen: 3 nails then and 4 now pass, 3
    // and 3 throw. The last step is read after the script has moved on, so a step has to outlive
    // its turn.
    if (dynamic_cast<const game::scripts::PickMiningGoodsCommand*>(last) && std::ranges::none_of(mBelongings, hasGrown))
        throw Problem("the harvest has brought nothing: " + last->describe());
}

} // namespace journey
