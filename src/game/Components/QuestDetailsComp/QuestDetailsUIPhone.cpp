#include "game/Components/QuestDetailsComp/QuestDetailsUIPhone.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Components/HUDComp/IHUDPublic.h"
#include "game/Components/QuestDetailsComp/DraggedList.h"
#include "game/Helpers/TutorialHelper.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/display/MovieClip.h"

#include <algorithm>

namespace game {

QuestDetailsUIPhone::QuestDetailsUIPhone(IQuestDetails& logic)
    : QuestDetailsUI(logic),
      mLargestGrowth(std::max(0.0, (ConfigurationManager::screenHeight() - mc()->height()) / mc()->scaleY()))
{
    AppKernel::hud()->hide();
}

QuestDetailsUIPhone::~QuestDetailsUIPhone() { AppKernel::hud()->show(); }

void QuestDetailsUIPhone::activate(IQuest& quest, const rt::Json& chapter)
{
    QuestDetailsUI::activate(quest, chapter);
    if (!TutorialHelper::isTutorialComplete()) GlobalEvents::dispatch("QuestWindowOpened"); // awaited by the tutorial
}

void QuestDetailsUIPhone::grow(double height)
{
    const auto list = mc()->find<rt::Sprite>("scrollContainer");
    const double shownHeight = list->height() + std::min(height, mLargestGrowth);
    stretch("scrollContainer.scrollBackground", height);
    for (const char* part : {"chapterProgressSymbol", "rewardSymbol"}) moveDown(goalsPath() + part, height);
    for (const char* part : {"background3D", "bgTop"}) stretch(part, std::min(height, mLargestGrowth));
    if (height > mLargestGrowth) mDialog.add<DraggedList>(list, shownHeight);
}

} // namespace game
