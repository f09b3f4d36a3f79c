/*
 * Fills the window of a community quest: its crafting goal, the progress of the whole community,
 * the prize and the narrator. The goal is looked up first, and without one the rest stays
 * unfilled. The goal's part offers one of two buttons, to travel or to craft, depending on the
 * room the player is in. Progress, token and inventory figures are read once, when the window is
 * filled.
 */
#include "game/Components/QuestDetailsComp/CommunityQuestDetailsUI.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Quests/Data/Conditions/BuildingConditions.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/BackendInterfaces/IQuest.h"
#include "game/BackendInterfaces/IQuestGoal.h"
#include "game/BackendInterfaces/IQuestsManager.h"
#include "game/Components/HUDComp/HiddenHud.h"
#include "game/Components/IconLoaderComp/ClipLoader.h"
#include "game/Components/IconLoaderComp/IconLoader.h"
#include "game/Components/QuestDetailsComp/GoalAction.h"
#include "game/Components/QuestDetailsComp/QuestTexts.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Components/Tooltips/TextTooltip.h"
#include "game/Events/WindowOpenEvent.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/ProgressBar.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/GlobalEvents.h"
#include "game/utils/URLTranslator.h"
#include "runtime/display/MovieClip.h"

namespace game {
namespace {

constexpr const char* TOKEN = "lottery_tickets";

// Either both pointers are set or both are null. They point into the quest, which has to outlive
// them.
struct CraftGoal {
    const IQuestGoal* goal = nullptr;
    const StartCraftCondition* condition = nullptr;
};

// Of several the last counts.
CraftGoal findCraftGoal(const IQuest& quest)
{
    CraftGoal found;
    for (const IQuestGoal* goal : quest.getGoals()) {
        for (const IQuestCondition* condition : goal->getConditions()) {
            const auto* craft = dynamic_cast<const StartCraftCondition*>(condition);
            if (!craft) continue;
            found = {goal, craft};
            // Leaves only the inner loop. Within a goal the first crafting condition counts, among
            // goals the last: goal A with c1 and c2, then B with c3, gives B and c3, while A alone
            // gives c1.
            break;
        }
    }
    return found;
}

} // namespace

CommunityQuestDetailsUI::CommunityQuestDetailsUI(IQuestDetails& logic)
    : QuestDetailsWindow(logic, "QuestCommunitySymbol")
{
    mc()->stop();
    if (ConfigurationManager::isIPhone()) mDialog.add<HiddenHud>();
}

void CommunityQuestDetailsUI::activate(IQuest& quest)
{
    // Wired before the early return below, so the window can be closed even when the quest has no
    // crafting goal.
    for (const char* name : {"closeButton", "acceptButton"}) mDialog.addCloseButton(name);
    mc()->find<rt::Sprite>("questTaskLocator")->removeChildren();
    // Both goal buttons start hidden, and showGoal brings back the one that fits.
    for (const char* name :
         {"questGoal.goThereButton", "questGoal.startCraftingButton", "narratorSymbol.dailyQuestRing"})
        mc()->find(name)->setVisible(false);
    const auto [goal, condition] = findCraftGoal(quest);
    if (!goal) return;
    mDialog.add<QuestTexts>(*mc(), quest);
    showGoal(*goal, *condition);
    showProgress(quest);
    showPrize(quest);
    loadClipInto(mc()->find<rt::Sprite>("narratorSymbol.narrator"),
                 URLTranslator::getNarratorURL(quest.questNarrator()));
}

void CommunityQuestDetailsUI::showGoal(const IQuestGoal& goal, const StartCraftCondition& condition)
{
    Utilities::showText(*mc(), "questGoal.goalName", goal.description());
    Utilities::showText(*mc(), "questGoal.tokensCount", std::to_string(QWBackend::inventory()->getItemCount(TOKEN)));
    showItemIcon("questGoal.imageContainer", QWBackend::quests()->communityQuestItemId());

    const RoomData* room = AppKernel::room()->currentRoomData();
    // Crafting is offered in the private room only. Anywhere else, or with no room loaded, the
    // player gets the button that takes him to the goal's room.
    if (!room || room->roomName() != RoomDisplayManager::PRIVATE_ROOM_ID) {
        // The goal is captured by reference, so the quest must live as long as the button.
        mDialog.addButton("questGoal.goThereButton", [this, &goal] { mLogic.navigateToRoom(goal.roomName(), goal); })
            .setVisible(true);
        return;
    }
    const GoalAction action = craftingAction(mLogic, condition.objectType(), condition.craftingOptionId());
    // The action is captured by copy, since the local one is gone by the time of a click. A player
    // with no email on record is asked for it instead of starting to craft.
    KVNButton& button = mDialog.addButton("questGoal.startCraftingButton", [action] {
        if (QWBackend::authentication()->email().empty())
            GlobalEvents::dispatchEvent(WindowOpenEvent(WindowOpenEvent::ON_EMAIL_UPDATE_WINDOW_OPEN));
        else
            action.perform();
    });
    button.setVisible(true);
    // An empty perform means that crafting is not possible now. The button then stays in sight but
    // disabled, and its tooltip names the obstacle.
    if (action.perform) return;
    button.disable();
    mDialog.add<TextTooltip>(button.mc(), action.obstacle);
}

void CommunityQuestDetailsUI::showProgress(const IQuest& quest)
{
    // The fraction is cut off, so 99.9 reads as 99% and the goal does not look reached too early.
    const int percent = static_cast<int>(QWBackend::quests()->communityQuestProgress());
    auto& bar =
        mDialog.add<ProgressBar>(mc()->find<rt::MovieClip>("communityProgressSymbol.progressBar.progressSymbol"));
    bar.activate();
    // The bar is held to 0 to 100 while the text is not: at 130 the bar is full and the text says
    // 130%. A negative value would turn into a huge unsigned one without the clamp.
    bar.setValues(static_cast<unsigned>(std::clamp(percent, 0, 100)), 100, false);
    Utilities::showText(*mc(), "communityProgressSymbol.progressCounter", std::to_string(percent) + "%");
    showItemIcon("communityProgressSymbol.rewardIcon", quest.rewardIcon());
    showItemIcon("communityProgressSymbol.tokenIcon", quest.tokenIcon());
}

void CommunityQuestDetailsUI::showPrize(const IQuest& quest)
{
    Utilities::showText(*mc(), "questGoal.prizeName", quest.prizeName());
    // A prize may have a name but no picture, and then nothing is loaded.
    if (!quest.prizeImage().empty())
        loadClipInto(mc()->find<rt::Sprite>("questGoal.prizeImageLocator"),
                     URLTranslator::getPrizeURL(quest.prizeImage()));
}

void CommunityQuestDetailsUI::showItemIcon(const char* holder, const std::string& itemId)
{
    const auto place = mc()->find<rt::Sprite>(holder);
    // An empty id is not looked up. Without an item the holder is hidden, so no blank frame is
    // left in the window.
    const ItemData* item = itemId.empty() ? nullptr : QWBackend::items()->getItemById(itemId);
    place->setVisible(item);
    if (item) IconLoader(place, item);
}

} // namespace game
