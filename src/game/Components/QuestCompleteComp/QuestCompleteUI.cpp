#include "game/Components/QuestCompleteComp/QuestCompleteUI.h"

#include "game/Application/StringTable.h"
#include "game/Application/StringsTranslator.h"
#include "game/BackendInterfaces/IQuest.h"
#include "game/Components/IconLoaderComp/IconLoader.h"
#include "game/Controllers/SoundController.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/Runtime.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {
namespace {

constexpr double SHOW_DURATION = 10000; // milliseconds

} // namespace

QuestCompleteUI::QuestCompleteUI(std::shared_ptr<rt::MovieClip> clip, std::function<void()> onClosed)
    : mClip(std::move(clip)),
      mCloseButton(mClip->find<rt::MovieClip>("objectiveComplete.closeButton")),
      mOnClosed(std::move(onClosed)),
      mHideTimer(*rt::runtime().loop, SHOW_DURATION, 1)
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
    Utilities::playLabelTillEnd(*mClip, "show", true);
    mHideTimer.restart();
}

void QuestCompleteUI::hideMessage()
{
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
    show(quest, "expired", "complete");
    Utilities::showText(*mClip, "objectiveComplete.expireComplete",
                        StringsTranslator::getString(StringTable::QUEST_EXIPRED_POPUP_TITLE));
    Utilities::showText(*mClip, "objectiveComplete.questDescription",
                        StringsTranslator::getString(StringTable::QUEST_EXPIRED));
}

} // namespace game
