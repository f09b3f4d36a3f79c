/*
 * Fits the quest window to a phone's screen. The constructor scales it to the width and works out
 * how much taller it may become; grow(), reached through the base class's activate(), spends that
 * room on the panel. The list itself takes the full height, and what no longer fits is reached by
 * dragging.
 */
#include "game/Components/QuestDetailsComp/QuestDetailsUIPhone.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Components/QuestDetailsComp/DraggedList.h"
#include "game/Helpers/TutorialHelper.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/display/MovieClip.h"

#include <algorithm>

namespace game {
namespace {

constexpr double FRAME = 20; // of the panel, at its lower edge

} // namespace

QuestDetailsUIPhone::QuestDetailsUIPhone(IQuestDetails& logic) : QuestDetailsUI(logic)
{
    const double screenWidth = ConfigurationManager::screenWidth(), screenHeight = ConfigurationManager::screenHeight();
    mc()->setScale(mc()->scaleX() * std::min(1.0, screenWidth / mc()->width())); // some phones are less wide
    // Must follow the scaling, which changes height(). Dividing by the scale gives the window's
    // own units, in which grow() counts: 90 free on the screen at scale 0.9 allow 100.
    mLargestGrowth = std::max(0.0, (screenHeight - mc()->height()) / mc()->scaleY());
}

void QuestDetailsUIPhone::activate(IQuest& quest, const rt::Json& chapter)
{
    QuestDetailsUI::activate(quest, chapter);
    if (!TutorialHelper::isTutorialComplete()) GlobalEvents::dispatch("QuestWindowOpened"); // awaited by the tutorial
}

void QuestDetailsUIPhone::grow(double height)
{
    stretch("scrollContainer.scrollBackground", height);
    for (const char* part : {"chapterProgressSymbol", "rewardSymbol"}) moveDown(goalsPath() + part, height);
    for (const char* part : {"background3D", "bgTop"}) stretch(part, std::min(height, mLargestGrowth));
    if (height <= mLargestGrowth) return;
    const auto panel = mc()->find("bgTop");
    const auto list = mc()->find<rt::Sprite>("scrollContainer");
    // The visible part runs from the list's top to the panel's lower edge without the frame, so
    // the panel must be stretched first. With the panel at 50 and 500 high, and the list at 130,
    // it is 400.
    mDialog.add<DraggedList>(list, panel->y() + panel->height() - FRAME - list->y());
}

} // namespace game
