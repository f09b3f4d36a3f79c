/*
 * Keeps the ordered list of quests behind the bar and hands it to the view for phones or tablets
 * as a whole after a change. Events from the quests manager and from GlobalEvents lead to add()
 * and remove(); showList() then sorts, adds the entry for the end of content and passes everything
 * on. In the other direction, taps on entries arrive through IQuestsBar and leave as global
 * events.
 */
#include "game/Components/QuestsBarComp/QuestsBar.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Quests/Events/NewQuestsAvailable.h"
#include "game/Backend/Quests/Events/QuestCompleteEvent.h"
#include "game/Backend/Quests/Events/QuestExpiredEvent.h"
#include "game/BackendInterfaces/IQuest.h"
#include "game/BackendInterfaces/IQuestsManager.h"
#include "game/Components/QuestsBarComp/QuestsBarUIIpad.h"
#include "game/Components/QuestsBarComp/QuestsBarUIPhone.h"
#include "game/Controllers/QuestController.h"
#include "game/Events/NoMoreQuestsEvent.h"
#include "game/Events/OpenQuestDetailsEvent.h"
#include "game/Events/TutorialCompleteEvent.h"
#include "game/Helpers/TutorialHelper.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"

#include <algorithm>

namespace game {
namespace {

// Quests of the story come first.
int groupOf(const IQuest* quest)
{
    // The first match decides, so a daily quest that belongs to a chapter is in group 0, and one
    // without a chapter but with a secondary icon is in group 2. An index of -1 means no chapter.
    return quest->chapterIndex() != -1            ? 0
           : quest->isCommunity()                 ? 1
           : quest->isDailyQuest()                ? 2
           : !quest->questSecondaryIcon().empty() ? 3
                                                  : 4;
}

std::unique_ptr<QuestsBarUIBase> makeView(IQuestsBar& logic, std::shared_ptr<rt::MovieClip> bar)
{
    if (ConfigurationManager::isIPhone()) return std::make_unique<QuestsBarUIPhone>(logic, std::move(bar));
    return std::make_unique<QuestsBarUIIpad>(logic, std::move(bar));
}

} // namespace

QuestsBar::QuestsBar(std::shared_ptr<rt::MovieClip> bar)
    : mQuests(QWBackend::quests()->getAvailableQuests()),
      mIsContentComplete(AppKernel::quest()->isContentComplete()),
      mView(makeView(*this, std::move(bar)))
{
    // New quests go first, otherwise in the order received. The stable sort in showList() keeps
    // this within each group: old C of group 0, new A of group 4 and new D of group 0 become A, D,
    // C here and D, C, A there.
    std::ranges::stable_partition(mQuests, &IQuest::isNew);
    showList();
    IQuestsManager& quests = *QWBackend::quests();
    quests.addEventListener(QuestsEvents::QUEST_NEW_QUESTS_AVAILABLE, this, &QuestsBar::onNewQuest);
    quests.listen(QuestsEvents::QUEST_EXIPRED, this,
                  [this](rt::Event& event) { remove(dynamic_cast<QuestExpiredEvent&>(event).quest()); });
    GlobalEvents::listen(QuestCompleteEvent::QUEST_QUEST_COMPLETE, this,
                         [this](rt::Event& event) { remove(dynamic_cast<QuestCompleteEvent&>(event).quest()); });
    GlobalEvents::addEventListener(NoMoreQuestsEvent::NO_MORE_QUESTS_ON_BAR, this, &QuestsBar::onNoMoreQuests);
    GlobalEvents::addEventListener(TutorialCompleteEvent::TYPE, this, &QuestsBar::onTutorialComplete);
}

// Defined here because the header only declares QuestsBarUIBase, and destroying the unique_ptr
// needs the whole type.
QuestsBar::~QuestsBar() = default;

// The tutorial points at entries: none may come between.
void QuestsBar::onNewQuest(NewQuestsAvailable& event)
{
    // A quest that arrives during the tutorial is passed over here; onTutorialComplete() picks it
    // up from the available ones.
    if (TutorialHelper::isTutorialComplete() && add(event.quest())) showList();
}

void QuestsBar::onTutorialComplete()
{
    // add() refuses those already listed, so this brings in just the missing ones. Each goes to
    // the front, so of two in the same group the later one is shown first.
    for (IQuest* quest : QWBackend::quests()->getAvailableQuests()) add(*quest);
    showList();
    setVisible(true);
}

bool QuestsBar::add(IQuest& quest)
{
    // Quests are told apart by address, which keeps the list free of duplicates.
    if (quest.isComplete() || std::ranges::find(mQuests, &quest) != mQuests.end()) return false;
    mQuests.insert(mQuests.begin(), &quest);
    return true;
}

void QuestsBar::remove(IQuest& quest)
{
    // erase() returns how many went, so the view is left alone when the quest wasn't listed.
    if (std::erase(mQuests, &quest)) showList();
}

void QuestsBar::onNoMoreQuests()
{
    // Nothing here sets this back, so the entry for the end of content stays for as long as the
    // bar lives.
    mIsContentComplete = true;
    showList();
}

void QuestsBar::showList()
{
    // Sorts the list itself and not a copy, so the next call starts from the order last shown.
    std::ranges::stable_sort(mQuests, {}, groupOf);
    std::vector<ItemObject> entries(mQuests.begin(), mQuests.end());
    // Goes to the front of the entries and only into this copy, so mQuests holds nothing but
    // quests.
    if (mIsContentComplete) entries.insert(entries.begin(), ItemObject(std::string(QuestsBarItem::COMING_SOON)));
    mView->setQuests(std::move(entries));
}

void QuestsBar::questInteraction(IQuest& quest) { GlobalEvents::dispatchEvent(OpenQuestDetailsEvent(quest.questId())); }
void QuestsBar::endOfContentInteraction() { GlobalEvents::dispatchEvent(NoMoreQuestsEvent()); }
void QuestsBar::setVisible(bool visible) { mView->setVisible(visible); }
void QuestsBar::close() { mView->close(); }
void QuestsBar::open() { mView->open(); }
bool QuestsBar::isOpen() const { return mView->isOpen(); }

} // namespace game
