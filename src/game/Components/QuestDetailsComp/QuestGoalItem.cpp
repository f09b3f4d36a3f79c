/*
 * Builds a goal's row entirely in the constructor: icon, description, step count, check mark and
 * buttons. The symbol's buttons all start hidden, and addButton() shows the ones that apply: the
 * way to the goal's room, the action that findGoalAction() names, or both. The way there is added
 * first, because addActionButton() looks at mButtons to learn whether it must make room for a
 * neighbour.
 */
#include "game/Components/QuestDetailsComp/QuestGoalItem.h"

#include "game/Application/AppKernel.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Quests/Data/Conditions/ItemConditions.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/BackendInterfaces/IQuestGoal.h"
#include "game/BackendInterfaces/IRoomsManager.h"
#include "game/Components/IconLoaderComp/IconLoader.h"
#include "game/Components/QuestDetailsComp/GoalAction.h"
#include "game/Components/QuestDetailsComp/IQuestDetails.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Components/Tooltips/TextTooltip.h"
#include "game/Helpers/TutorialHelper.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {
namespace {

constexpr const char* GO_THERE = "goThereButton";
constexpr const char* ROOM_PLACEHOLDER = "@ROOM";
constexpr const char* FIRST_GO_THERE = "GoThereButtonClickedForTheFirstTime"; // awaited by the tutorial
// The symbol must have a clip for each of these names, as the constructor hides them without
// checking the result of find().
constexpr const char* BUTTONS[] = {GO_THERE,
                                   "showMeButton",
                                   "goToStoreButton",
                                   "inviteFriendsButton",
                                   "startCraftingButton",
                                   "goToInventoryButton",
                                   "unlockButton",
                                   "askFriendsButton"};
constexpr double BUTTON_GAP = 4;

} // namespace

// The goal is kept by reference and read again when a button is tapped, so it must outlive the
// row.
QuestGoalItem::QuestGoalItem(IQuestDetails& logic, const IQuestGoal& goal)
    : mLogic(logic), mGoal(goal), mClip(Symbols::getSymbol("QuestGoalSymbol", true))
{
    mClip->setScale(1); // the window around it has the screen's scale already
    for (const char* name : BUTTONS) mClip->find(name)->setVisible(false);
    IconLoader(mClip->find<rt::Sprite>("imageContainer"), &mGoal);

    std::string description = mGoal.description();
    if (const RoomData* room = QWBackend::rooms()->getRoomData(mGoal.roomName())) {
        // Only the first placeholder is replaced: "Clean the @ROOM" becomes "Clean the Kitchen".
        // When the room is unknown, the text stays as it is.
        if (const auto place = description.find(ROOM_PLACEHOLDER); place != std::string::npos)
            description.replace(place, std::string_view(ROOM_PLACEHOLDER).size(), room->displayName());
    }
    showText(std::move(description));
    Utilities::showText(*mClip, "stepCount",
                        std::to_string(mGoal.completedSteps()) + "/" + std::to_string(mGoal.totalSteps()));
    mClip->find("checkSymbol")->setVisible(mGoal.isComplete());

    const GoalAction action = findGoalAction(mLogic, mGoal);
    // Compares the text and not the pointers; the null check must come first, since a string_view
    // can't be made from null.
    const bool isWayThere = action.button && std::string_view(action.button) == GO_THERE;
    // When the action is itself the way there, only addGoThereButton() runs. The clip then gets
    // one button and not two, and the tap goes to navigateToRoom() instead of the action's own
    // function.
    if (isWayThere || canGoThere()) addGoThereButton();
    if (action.button && !isWayThere) addActionButton(action);
}

// Defined here because the header only declares TextTooltip, and destroying the unique_ptr needs
// the whole type.
QuestGoalItem::~QuestGoalItem() = default;

// In the middle of the row's height, and in smaller letters where it takes many lines.
void QuestGoalItem::showText(std::string text)
{
    const auto field = mClip->find<rt::TextField>("goalName");
    // Both are measured before the style and the height change, as they are the frame that the
    // text has to fit.
    const double middle = field->y() + field->height() / 2, mostHeight = field->height();
    Utilities::setDefaultTextFieldStyle(field.get());
    field->setHtmlText(text);
    Utilities::setTextFieldStyle(*field, {.bold = true});
    // Tries one size less each time: from a default of 14 it goes to 13, then 12, until the text
    // fits or the size reaches 0.
    for (double size = field->defaultTextFormat().size - 1; field->textHeight() > mostHeight && size > 0; --size)
        Utilities::setTextFieldStyle(*field, {.bold = true, .size = size});
    field->setHeight(field->textHeight());
    // A field at 10 with height 40 has its middle at 30; if the text needs only 20, the field
    // moves to 20.
    field->setY(middle - field->height() / 2);
}

// The way to another room, unless the first condition can be met anywhere.
bool QuestGoalItem::canGoThere() const
{
    const RoomData* target = QWBackend::rooms()->getRoomData(mGoal.roomName());
    const RoomData* here = AppKernel::room()->currentRoomData();
    // An unknown room gives null and so no button. Rooms are compared by address, which tells
    // whether the player is already there.
    if (!target || target == here || mGoal.isComplete() || mGoal.hideGoThere()) return false;
    const auto& conditions = mGoal.getConditions();
    // Only the first condition counts. The check for an empty list must come first, because
    // front() needs an element.
    return conditions.empty() || !dynamic_cast<const ConsumableCondition*>(conditions.front());
}

void QuestGoalItem::addGoThereButton()
{
    const auto clip =
        addButton(GO_THERE, [this] { mLogic.navigateToRoom(mGoal.roomName(), mGoal); }, {.stopPropagation = false})
            .mc();
    clip->interactable = true;
    if (TutorialHelper::isTutorialComplete()) return;
    // The flag lives in the listener, so each row tells the tutorial once, however often its
    // button is tapped.
    clip->listen(rt::MouseEvent::CLICK, this, [told = false](rt::Event&) mutable {
        if (!std::exchange(told, true)) GlobalEvents::dispatch(FIRST_GO_THERE);
    });
}

void QuestGoalItem::addActionButton(const GoalAction& action)
{
    // Has to be read before addButton(), which puts the new button into mButtons.
    const bool hasNeighbour = !mButtons.empty();
    KVNButton& button = addButton(action.button, action.perform);
    // Moves left by its own width and the gap: from 200 with a width of 80 to 116.
    if (hasNeighbour) button.mc()->setX(button.mc()->x() - button.mc()->width() - BUTTON_GAP);
    if (action.perform) return;
    // Without a function to perform, the button stays in sight but disabled, and the tooltip gives
    // the reason. Its click handler holds an empty function, which would throw if it were called.
    button.disable();
    mObstacle = std::make_unique<TextTooltip>(button.mc(), action.obstacle);
}

// The returned reference stays valid when more buttons are added, since the vector holds pointers
// and not the buttons themselves.
KVNButton& QuestGoalItem::addButton(const char* name, std::function<void()> action, ButtonOptions options)
{
    auto& button = mButtons.emplace_back(std::make_unique<KVNButton>(mClip->find<rt::MovieClip>(name), options));
    button->setClickHandler([action = std::move(action)](rt::MouseEvent&) { action(); });
    button->setVisible(true);
    return *button;
}

} // namespace game
