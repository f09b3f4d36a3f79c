/*
 * Checks when the pop-up for a completed quest appears and in which order several take turns.
 * Completion events are sent globally, the component under test plays them on a small clip, and
 * open modal windows hold it back. Time moves in steps of 100 ms with the loop run after each, and
 * the text on the clip tells which quest is shown.
 */
#include "QuestsFixture.h"

#include "game/Application/Symbols/Symbols.h"
#include "game/Components/QuestCompleteComp/QuestComplete.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/clips/ClipLibrary.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

using namespace game;

class PopUpsTest : public QuestsTest {
protected:
    PopUpsTest()
    {
        write("LoadingSymbol_HD.svg", "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 9 9'/>");
        runtime.clips = std::make_shared<rt::ClipLibrary>(folder);
        Symbols::init();
        const auto layer = std::make_shared<rt::Sprite>();
        ModalDialogsManager::init(layer, std::make_shared<rt::Sprite>(), 1024, 768);
        std::string quests;
        // The text shown on completion is the quest's id, which is how shown() can tell them
        // apart.
        for (const char* id : {"a", "b", "c"})
            quests += quest(id, "", "<Condition type='OwnItems' itemId='axe' count='1'/>", "",
                            "<CompleteText>" + std::string(id) + "</CompleteText>");
        playWith(quests);
        popUp = clip();
        // The component is built last, when the quests are loaded and the dialogs are set up;
        // hence the optional.
        popUps.emplace(popUp, clip());
    }
    ~PopUpsTest() override { ModalDialogsManager::reset(); }

    std::shared_ptr<rt::MovieClip> clip()
    {
        const std::string svg = "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 9 9' data-frames='2' "
                                "data-labels='1 show, 2 hide'><g id='objectiveComplete'><g id='closeButton'/>"
                                "<g id='imageContainer'/><text id='questTitle' data-field='9 9'/>"
                                "<text id='questDescription' data-field='9 9'/></g></svg>";
        return std::make_shared<rt::MovieClip>(runtime.clips->parse(rt::asBytes(svg), "popUp.svg"));
    }
    // Sends the event alone, so the quest itself need not be complete.
    void complete(const std::string& id) { GlobalEvents::dispatchEvent(QuestCompleteEvent(record(id))); }
    // The quest that the pop-up tells of; empty while it is going or gone.
    std::string shown() const
    {
        const bool isShown = popUp->visible() && popUp->currentLabel() == "show";
        return isShown ? popUp->find<rt::TextField>("objectiveComplete.questDescription")->text() : "";
    }
    std::string shownAfter(double ms)
    {
        // Small steps let a timer that is started by another one run at its own time; 500 is five
        // rounds.
        for (; ms > 0; ms -= 100) {
            clock.advance(100);
            runtime.loop->runDue();
        }
        return shown();
    }

    std::shared_ptr<rt::MovieClip> popUp;
    std::optional<QuestComplete> popUps;
};

TEST_F(PopUpsTest, waitForWindowsAndThenShowTheLatestFirst)
{
    const auto window = std::make_shared<rt::Sprite>(), next = std::make_shared<rt::Sprite>();
    ModalDialogsManager::addModalWindow(window);
    for (const char* id : {"a", "b", "c"}) complete(id);
    EXPECT_EQ(shownAfter(500), "");

    ModalDialogsManager::removeModalWindow(window);
    // No time passes between the two windows, so the gap must not let a pop-up through.
    ModalDialogsManager::addModalWindow(next); // one window leads to the other
    EXPECT_EQ(shownAfter(500), "");
    ModalDialogsManager::removeModalWindow(next);
    EXPECT_EQ(shownAfter(200), "c");

    // Counted from the last window's end, c is still there at 9.7 s and gone at 10.2 s, b shows at
    // 11.2 s and a at 22.7 s.
    EXPECT_EQ(shownAfter(9500), "c");
    EXPECT_EQ(shownAfter(500), "");
    EXPECT_EQ(shownAfter(1000), "b");
    EXPECT_EQ(shownAfter(11500), "a");
    EXPECT_EQ(shownAfter(12000), "");
}

TEST_F(PopUpsTest, aQuestThatEndsMeanwhileWaitsForItsTurn)
{
    complete("a");
    EXPECT_EQ(shown(), "") << "before the player has seen what he did";
    EXPECT_EQ(shownAfter(2000), "a");
    complete("b");
    // The newer b does not push a aside; it follows when a has had its time.
    EXPECT_EQ(shownAfter(5000), "a");
    EXPECT_EQ(shownAfter(6500), "b");
}
