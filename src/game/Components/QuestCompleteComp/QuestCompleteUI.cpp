/*
 * Fills the pop-up's clip with a quest's texts and icon, moves it away from the player's
 * character, plays it in and hides it after ten seconds or on a click. Both ways of closing end in
 * hideMessage, which reports to the owner. The daily variant adds a sign and its own heading
 * around the same steps.
 */
#include "game/Components/QuestCompleteComp/QuestCompleteUI.h"

#include "game/Application/AppKernel.h"
#include "game/Application/StringTable.h"
#include "game/Application/StringsTranslator.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/BackendInterfaces/IQuest.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Components/IconLoaderComp/IconLoader.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Controllers/SoundController.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/FreeScreen.h"
#include "runtime/Runtime.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {
namespace {

constexpr double SHOW_DURATION = 10000;   // milliseconds
constexpr rt::Rect CARD{10, 4, 380, 118}; // where it comes to rest in its clip, in units of the drawing

} // namespace

// The members after mClip read from it, so it must stay declared first. The clip's position at
// this moment becomes its usual place.
QuestCompleteUI::QuestCompleteUI(std::shared_ptr<rt::MovieClip> clip, std::function<void()> onClosed)
    : mClip(std::move(clip)),
      mCloseButton(mClip->find<rt::MovieClip>("objectiveComplete.closeButton")),
      mOnClosed(std::move(onClosed)),
      mHideTimer(*rt::runtime().loop, SHOW_DURATION, 1),
      mUsualPlace{mClip->x(), mClip->y()}
{
    Utilities::initPlayableMC(*mClip);
    mCloseButton.setClickHandler([this](rt::MouseEvent&) {
        SoundController::playSoundEffect(SoundController::SFX_NO_BTN);
        hideMessage();
    });
    mHideTimer.onTick(this, [this] { hideMessage(); });
}

void QuestCompleteUI::activate(const IQuest& quest)
{
    Utilities::showWhole(Utilities::textField(*mClip, "objectiveComplete.questTitle"), quest.questTitle());
    Utilities::showText(*mClip, "objectiveComplete.questDescription", quest.questCompleteText());
    IconLoader(mClip->find<rt::Sprite>("objectiveComplete.imageContainer"), &quest);
    keepClearOfPlayer();
    Utilities::playLabelTillEnd(*mClip, "show", true);
    // A restart gives a new message its full ten seconds, even if the timer was still running for
    // another.
    mHideTimer.restart();
}

// In its usual row at the other side of the screen, else further up.
void QuestCompleteUI::keepClearOfPlayer()
{
    // Back to the usual place first, so that the card is measured from there and earlier moves do
    // not add up.
    mClip->setPosition(mUsualPlace.x, mUsualPlace.y);
    const auto player = AppKernel::room() ? AppKernel::room()->localPlayer() : nullptr;
    if (!player) return;
    rt::Rect body = CharacterView::areaAt({player->x(), player->y()});
    // Keeps the middle half: a body at x 100 and 80 wide becomes x 120 and 40 wide.
    body = {body.x + body.width / 4, body.y, body.width / 2, body.height}; // there is air beside it
    const rt::Rect person = AppKernel::room()->roomTopLayer()->globalMatrix().apply(body);
    const double unit = ConfigurationManager::deviceScaleFactor();
    const rt::Rect free = freeScreen(),
                   card = rt::Matrix2D::scaling(unit, unit).then(mClip->globalMatrix()).apply(CARD);
    // Tried in order: the usual place, the right edge in the same row, the top in the same column.
    // With the free screen ending at 1000 and a card 380 wide, the second is at x 620. If the
    // person is in the way of all three, the clip stays where it was.
    for (const rt::Point place : {rt::Point{card.x, card.y}, {free.right() - card.width, card.y}, {card.x, free.y}}) {
        if (person.intersects({place.x, place.y, card.width, card.height})) continue;
        // The card does not begin at the clip's origin, so the card's shift on screen is added to
        // the origin and the sum turned into the parent's units.
        const rt::Point origin = mClip->localToGlobal({});
        const rt::Point moved =
            mClip->parent()->globalToLocal({origin.x + place.x - card.x, origin.y + place.y - card.y});
        return mClip->setPosition(moved.x, moved.y);
    }
}

void QuestCompleteUI::hideMessage()
{
    // Keeps a click during the closing animation from calling mOnClosed a second time.
    if (!mHideTimer.running() && mClip->currentLabel() == "hide") return; // it is going already
    mHideTimer.stop();
    Utilities::playLabelTillEnd(*mClip, "hide");
    mOnClosed();
}

void DailyQuestUI::show(const IQuest& quest, const char* sign, const char* otherSign)
{
    mClip->find(otherSign)->setVisible(false);
    const auto shown = mClip->find<rt::MovieClip>(sign);
    shown->setVisible(true);
    shown->gotoAndPlay(1);
    Utilities::showText(*mClip, "objectiveComplete.expireComplete",
                        StringsTranslator::getString(StringTable::QUEST_COMPLETE_POPUP_TITLE));
    activate(quest);
}

void DailyQuestUI::expired(const IQuest& quest)
{
    // show writes the texts of a completed quest, so the ones for expiry have to come after it.
    show(quest, "expired", "complete");
    Utilities::showText(*mClip, "objectiveComplete.expireComplete",
                        StringsTranslator::getString(StringTable::QUEST_EXIPRED_POPUP_TITLE));
    Utilities::showText(*mClip, "objectiveComplete.questDescription",
                        StringsTranslator::getString(StringTable::QUEST_EXPIRED));
}

} // namespace game
