/*
 * Drops the quests down from a button and shows the number of new ones beside it. The entries are
 * kept here as well as handed to the menu, so that they can be counted again at a click on the
 * button or on closing, when some may no longer be new.
 */
#include "game/Components/QuestsBarComp/QuestsBarUIPhone.h"

#include "game/BackendInterfaces/IQuest.h"
#include "game/Helpers/TutorialHelper.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/GlobalEvents.h"

#include <algorithm>

namespace game {
namespace {

constexpr const char* MENU_BUTTON_CLICKED = "QuestsBarMenuButtonClicked"; // awaited by the tutorial

bool isNewQuest(const ItemObject& entry)
{
    // The closing entry stands for no quest, so its id is checked before the item is read as one.
    return entry.itemId() != QuestsBarItem::COMING_SOON && entry.as<IQuest>()->isNew();
}

} // namespace

QuestsBarUIPhone::QuestsBarUIPhone(IQuestsBar& logic, std::shared_ptr<rt::MovieClip> bar)
    : QuestsBarUIBase(logic, std::move(bar)),
      mButton(mBar->find<rt::MovieClip>("questsButton"), {.stopPropagation = false}),
      mMenu(
          mButton, mBar->find<rt::Sprite>("guidedQuests"), [this] { return makeEntry(); }, false)
{
    // After the list has opened or closed.
    const bool isTutorial = !TutorialHelper::isTutorialComplete();
    mButton.mc()->listen(rt::MouseEvent::CLICK, this, [this, isTutorial](rt::Event&) {
        countNewQuests();
        if (isTutorial) GlobalEvents::dispatch(MENU_BUTTON_CLICKED);
    });
}

void QuestsBarUIPhone::setQuests(std::vector<ItemObject> entries)
{
    mEntries = std::move(entries);
    mMenu.loadList(mEntries);
    countNewQuests();
    mMenu.arrangeItems();
}

void QuestsBarUIPhone::close()
{
    mMenu.close();
    countNewQuests();
}

void QuestsBarUIPhone::countNewQuests()
{
    const auto count = std::ranges::count_if(mEntries, isNewQuest);
    // At zero the counter hides, though its text is still set.
    mBar->find("questCounter")->setVisible(count > 0);
    Utilities::showText(*mBar, "questCounter.counter", std::to_string(count));
}

} // namespace game
