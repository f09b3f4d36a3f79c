// When quests open, end and expire.
#include "QuestsFixture.h"
#include "game/Backend/Interactions/InteractionsManager.h"
#include "game/utils/DateText.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// With removeItem the two axes are taken away when the quest completes, not when the condition is
// met.
const std::string TWO_AXES = "<Condition type='OwnItems' itemId='axe' count='2' removeItem='true'/>";
// No test here kills a boss, so a quest with this condition stays open unless saved progress says
// that it is met.
const std::string NEVER = "<Condition type='KillBoss'/>";

} // namespace

TEST_F(QuestsTest, OpenWhenTheirTimeHasCome)
{
    // Each quest but "first" and "here" has one reason to stay shut: a lock, an open or unknown
    // predecessor, the level, being done, or a community progress of -1. "third" shows that all
    // the names in a list must be complete, as "done" is and "first" is not.
    playWith(quest("first", "", NEVER) + quest("locked", "isLocked='1'", NEVER) +
                 quest("second", "depends='first'", NEVER) + quest("third", "depends='done;first'", NEVER) +
                 quest("lost", "depends='nowhere'", NEVER) + quest("high", "minLevel='2'", NEVER) +
                 quest("here", "minLevel='1' depends='done'", NEVER) + quest("done", "", NEVER) +
                 quest("all", "", NEVER, "", "<Community prizeName='Lamp'/>"),
             R"("completeQuests": ["done", "unknown"], "allQuests": {"first": {}}, "communityQuestProgress": -1)");
    EXPECT_THAT(available(), ElementsAre("first", "here"));
    // "first" is listed in the saved "allQuests" and so has been seen; "here" is not and counts as
    // new.
    EXPECT_FALSE(record("first").isNew());
    EXPECT_TRUE(record("here").isNew());
    EXPECT_TRUE(record("done").isComplete());

    // The experience lifts the player to level 2. "high" takes its place by the order of the
    // content, not at the end.
    Core::inventory()->setItemCount("XP", 100);
    EXPECT_THAT(available(), ElementsAre("first", "high", "here"));
    // Quests that were open from the start are not announced again.
    EXPECT_THAT(told, ElementsAre("new high"));
}

TEST_F(QuestsTest, CompletionPaysOnceAndOpensWhatComesNext)
{
    // The axe is both asked for and given, so its count shows whether the price and the reward are
    // both settled. The gem is a campaign reward, which is not paid here.
    playWith(quest("q", "", TWO_AXES + "\n<Condition type='OwnItems' itemId='wood'/>",
                   "<Reward item='currency' count='40'/><Reward item='axe' count='1'/>"
                   "<Reward item='gem' count='9' isCampaignReward='true'/>") +
             quest("next", "depends='q'", NEVER));
    told.clear();
    commands.clear();
    Core::inventory()->setItemCount("axe", 2);
    EXPECT_EQ(manager().getQuestByID("q")->getGoals()[0]->completedSteps(), 2);
    Core::inventory()->setItemCount("wood", 1);
    // Both conditions are met by now, but the quest is settled later, when time moves on. That
    // gives 3 + 1 - 2 = 2 axes; settled at once, this line would have left 3.
    Core::inventory()->setItemCount("axe", 3);
    EXPECT_THAT(questCommands(),
                ElementsAre("conditionComplete q 0 0", "conditionComplete q 1 0", "questComplete q false"));
    // What opens next is announced before the completion that opened it.
    EXPECT_THAT(told, ElementsAre("met q", "met q", "new next", "complete q"));
    EXPECT_EQ(count("currency"), 60);
    EXPECT_EQ(count("axe"), 2); // 3 and the reward, without the two that were asked for
    EXPECT_EQ(count("gem"), 0);
}

TEST_F(QuestsTest, WhatWasSpentBeforeItIsHandedInIsNeededAgain)
{
    playWith(quest("q", "", TWO_AXES + "\n<Condition type='OwnItems' itemId='wood'/>"));
    commands.clear();
    Core::inventory()->setItemCount("axe", 2);
    // The condition has been met, but the quest still waits for the wood, so the axes must be
    // there again at the end.
    Core::inventory()->setItemCount("axe", 1);
    Core::inventory()->setItemCount("wood", 1);
    // The server hears that each condition was met and nothing about the axe that went away.
    EXPECT_THAT(questCommands(), ElementsAre("conditionComplete q 0 0", "conditionComplete q 1 0"));
    EXPECT_EQ(condition("q").currentStep(), 1);
    Core::inventory()->setItemCount("axe", 2);
    // The first condition is reported a second time, and this time the quest can end and takes
    // both axes.
    EXPECT_THAT(questCommands(), ElementsAre("conditionComplete q 0 0", "questComplete q false"));
    EXPECT_EQ(count("axe"), 0);
}

// Everything needed is there already: both conditions are met as the quest opens.
TEST_F(QuestsTest, WhatIsMetAtOnceCompletesOnce)
{
    // Nine axes are enough for both conditions. Each of them could end the quest, so the reward of
    // 40 shows that it was paid once.
    playWith(quest("q", "", TWO_AXES + "\n" + TWO_AXES, "<Reward item='currency' count='40'/>"), "", "",
             R"({"axe": 9, "currency": 0, "XP": 0})");
    EXPECT_THAT(questCommands(),
                ElementsAre("conditionComplete q 0 0", "conditionComplete q 1 0", "questComplete q false"));
    EXPECT_EQ(count("currency"), 40);
}

// The last run ended after the condition was reported, and before the quest was.
TEST_F(QuestsTest, ACompletionThatWasInterruptedIsMadeUpFor)
{
    // The saved mark is what makes these conditions met, since nothing in the test could do it.
    const std::string met = R"("allQuests": {"q": {}, "all": {}}, "conditions": [
        {"questId": "q", "goalId": 0, "conditionId": 0, "isComplete": 1, "extraData": "{}"},
        {"questId": "all", "goalId": 0, "conditionId": 0, "isComplete": 1, "extraData": ""}])";
    const std::string quests = quest("q", "", NEVER, "<Reward item='currency' count='40'/>") +
                               quest("all", "", NEVER, "", "<Community prizeName='Lamp'/>") + quest("empty", "", "");
    playWith(quests, met);
    // Just "q" is made up for. The community quest does not end through its goals, and a quest
    // without goals does not count as finished.
    EXPECT_THAT(questCommands(), ElementsAre("questComplete q false"));
    EXPECT_EQ(count("currency"), 60);

    endRun();
    // The conditions are still marked as met, but "q" is now in "completeQuests". It is not
    // reported or paid again, so the currency stays at the 20 of the login.
    playWith(quests, met + R"(, "completeQuests": ["q"])");
    EXPECT_THAT(questCommands(), IsEmpty());
    EXPECT_EQ(count("currency"), 20);
}

TEST_F(QuestsTest, WhatWasSpentBeforeTheNextStartIsNeededAgainToo)
{
    // The saved mark says met, but one axe of two is left. The mark is not enough, so "q" stays
    // open at step 1 and "next" stays shut.
    playWith(quest("q", "", TWO_AXES) + quest("next", "depends='q'", NEVER),
             R"("conditions": [{"questId": "q", "goalId": 0, "conditionId": 0, "isComplete": 1, "extraData": "{}"}])",
             "", R"({"axe": 1, "currency": 0, "XP": 0})");
    EXPECT_THAT(available(), ElementsAre("q"));
    EXPECT_EQ(condition("q").currentStep(), 1);
    Core::inventory()->setItemCount("axe", 2);
    // The condition is reported again although the server had it as complete.
    EXPECT_THAT(questCommands(), ElementsAre("conditionComplete q 0 0", "questComplete q false"));
    EXPECT_THAT(available(), ElementsAre("next"));
}

// What follows an interrupted quest may be met at once; the server takes it only in this order.
TEST_F(QuestsTest, AnInterruptedCompletionComesBeforeWhatItOpens)
{
    // "next" stands before "q" in the content and its axes are there already, so the order of the
    // content alone would end it first. The completion of "q" has to be sent before that of
    // "next".
    playWith(quest("next", "depends='q'", TWO_AXES) + quest("q", "", NEVER),
             R"("conditions": [{"questId": "q", "goalId": 0, "conditionId": 0, "isComplete": 1, "extraData": "{}"}])",
             "", R"({"axe": 2, "currency": 0, "XP": 0})");
    EXPECT_THAT(questCommands(),
                ElementsAre("conditionComplete next 0 0", "questComplete q false", "questComplete next false"));
}

TEST_F(QuestsTest, ItemsFromSeveralObjectsAreCountedTogether)
{
    const auto loot = [](const char* count) {
        return std::string("<Condition type='InteractObjectForLoot' itemId='axe' itemCount='") + count + "'/>";
    };
    // There is no line break between the conditions, so they share a goal. Both look at the same
    // axes, so the goal needs the larger number, 5, and not 8.
    playWith(quest("q", "", loot("3") + loot("5")) + quest("mixed", "", loot("3") + NEVER), "", "",
             R"({"axe": 4, "XP": 0})");
    const IQuestGoal& shared = *record("q").getGoals()[0];
    EXPECT_EQ(shared.totalSteps(), 5);
    EXPECT_EQ(shared.completedSteps(), 4);
    // Conditions of different kinds are added up: 3 axes and 1 boss make 4.
    EXPECT_EQ(record("mixed").getGoals()[0]->totalSteps(), 4);
    Core::inventory()->setItemCount("axe", 5);
    EXPECT_TRUE(shared.isComplete());
}

// Adds what daily quests need: time windows in the server's form, and tiers that open one after
// the other.
class DailyQuestsTest : public QuestsTest {
protected:
    // Negative seconds lie before the login and fractions are cut off. at(100) gives
    // 1970-01-12T13:48:20Z.
    static std::string at(double seconds) // after the login, as the server writes it
    {
        const std::time_t time = 1000000 + static_cast<std::time_t>(seconds);
        char text[40];
        std::strftime(text, sizeof text, "%Y-%m-%dT%H:%M:%SZ", std::gmtime(&time));
        return text;
    }
    // The ids come with their quotes and commas, as they go into the list unchanged.
    static std::string window(double start, double end, const std::string& ids)
    {
        return R"({"start": ")" + at(start) + R"(", "end": ")" + at(end) + R"(", "quests": [)" + ids + "]}";
    }
    // Gives a member without braces, ready to be passed to playWith() as saved progress or joined
    // to other members.
    static std::string times(const std::string& windows)
    {
        return R"("dailyQuestsTimes": {"Times": [)" + windows + "]}";
    }
    // An empty `depends` opens the tier from the start; several quests are joined with a dot, as
    // in "a.story".
    static std::string tier(const std::string& depends, const std::string& quests)
    {
        return "<Tier depends='" + depends + "'>" + quests + "</Tier>";
    }
};

TEST_F(DailyQuestsTest, TheWindowThatStartsFirstAndIsNotOverCounts)
{
    // The windows are measured from the server's time at login, so ten minutes on the local clock
    // before it must not use them up.
    clock.advance(600'000); // a long download before the login changes nothing
    // Quest a has three windows: one is over, one runs until 100 and one starts at 500. The
    // running one is taken although it comes last in the list.
    playWith("",
             times(window(-90, -50, R"("a", "b")") + "," + window(500, 900, R"("a", "c")") + "," +
                   window(-30, 100, R"("a")")),
             tier("", quest("a", "", NEVER) + quest("b", "", NEVER) + quest("c", "", NEVER) + quest("d", "", NEVER)));
    EXPECT_THAT(available(), ElementsAre("a"));
    EXPECT_NEAR(record("a").secondsLeft(), 100, 1.5);
    // b had its window and d has none, so both are expired. c still has one to come, so it is
    // neither expired nor available.
    EXPECT_TRUE(record("b").isExpired());
    EXPECT_FALSE(record("c").isExpired());
    EXPECT_TRUE(record("d").isExpired());

    commands.clear();
    // The window ends at 100 s: a is still open after 98 s and has ended by 101.5 s.
    run(98'000);
    EXPECT_THAT(told, testing::Not(testing::Contains("expired a")));
    run(3'500);
    EXPECT_THAT(told, testing::Contains("expired a"));
    EXPECT_THAT(available(), IsEmpty());
    // The end is reported to the server, and the quests of the next day are asked for.
    EXPECT_THAT(questCommands(), ElementsAre("activateQuest a false", "requestQuests"));
}

TEST_F(DailyQuestsTest, OneThatHasEndedCantBeCompleted)
{
    const std::string axe = "<Condition type='OwnItems' itemId='axe'/>";
    playWith(quest("next", "depends='a'", NEVER), times(window(-10, 100, R"("a")")), tier("", quest("a", "", axe)));
    // Runs past the end of the window, so the axe arrives too late. The quest is not completed and
    // the one that depends on it stays shut.
    run(101'500);
    commands.clear();
    Core::inventory()->setItemCount("axe", 1);
    run(100);
    EXPECT_FALSE(record("a").isComplete());
    EXPECT_THAT(available(), IsEmpty());
    EXPECT_THAT(questCommands(), IsEmpty());
}

// The game stays open over midnight.
TEST_F(DailyQuestsTest, CountUnopenedAndAreNewOnTheirFirstDayOnly)
{
    const auto work = [] { Core::interactions()->interacteWithObject("Vesk_Bakery", "oven", 1, ""); };
    playWith("", times(window(-10, 100, R"("a", "b")")),
             tier("", quest("a", "", "<Condition type='InteractiveObject' objectId='oven'/>") + quest("b", "", NEVER)));
    EXPECT_TRUE(record("a").isNew());
    commands.clear();
    work();
    // No activateQuest was sent, so a daily quest counts work on an object before the player has
    // opened it, unlike the story quest in ConditionsTest.
    EXPECT_THAT(questCommands(), ElementsAre("conditionComplete a 0 0", "questComplete a false"));

    // The answer to the request that follows the end of the first window. It sets the time to
    // 1000101, gives both quests a window from 100 to 200, and lists a alone as seen.
    replies["quests.php"] = rt::Json::array({element("quests", "loadQuests",
                                                     rt::Json::parse(R"({"time": 1000101, "allQuests": {"a": 1}, )" +
                                                                     times(window(100, 200, R"("a", "b")")) + "}"))})
                                .dump();
    run(102'000);
    // a was completed the day before and is open again. It is no longer new, while b, which the
    // player never saw, still is.
    EXPECT_THAT(available(), ElementsAre("a", "b"));
    EXPECT_FALSE(record("a").isNew());
    EXPECT_TRUE(record("b").isNew());
    commands.clear();
    work();
    // The second day's completion counts anew, so nothing of the first may be left in the
    // condition.
    EXPECT_THAT(questCommands(), ElementsAre("conditionComplete a 0 0", "questComplete a false"));
}

TEST_F(DailyQuestsTest, OneThatOpensWithALevelEndsInTimeToo)
{
    playWith("", times(window(-10, 100, R"("a")")), tier("", quest("a", "minLevel='2'", NEVER)));
    // The quest opens in the middle of its window and not at login, so its end has to be watched
    // from then on as well.
    Core::inventory()->setItemCount("XP", 100);
    EXPECT_THAT(available(), ElementsAre("a"));
    run(101'500);
    EXPECT_THAT(told, ElementsAre("new a", "expired a"));
    EXPECT_THAT(available(), IsEmpty());
}

TEST_F(DailyQuestsTest, OnlyTheLatestTierIsPlayed)
{
    const std::string axe = "<Condition type='OwnItems' itemId='axe'/>",
                      wood = "<Condition type='OwnItems' itemId='wood'/>";
    // The first tier is open at once, the second needs "story", and the third needs "a" and
    // "story".
    playWith(quest("story", "", axe), times(window(-10, 900, R"("a", "b", "c", "d")")),
             tier("", quest("a", "", wood) + quest("b", "", NEVER)) + tier("story", quest("c", "", NEVER)) +
                 tier("a.story", quest("d", "", NEVER)));
    EXPECT_THAT(available(), ElementsAre("story", "a", "b"));
    // Completes a, which is half of what the third tier asks for; the first tier goes on with b.
    Core::inventory()->setItemCount("wood", 1);
    run(100);
    EXPECT_THAT(available(), ElementsAre("story", "b"));
    told.clear();
    commands.clear();
    Core::inventory()->setItemCount("axe", 1); // opens two tiers at once
    run(100);
    // b ends because its tier is over and not its time, so it lapses. The second tier is skipped:
    // c is never announced and stays locked.
    EXPECT_THAT(told, ElementsAre("met story", "lapsed b", "new d", "complete story"));
    EXPECT_THAT(available(), ElementsAre("d"));
    EXPECT_TRUE(record("c").TierLock());
    EXPECT_THAT(questCommands(),
                ElementsAre("conditionComplete story 0 0", "questComplete story false", "activateQuest b false"));
}

TEST_F(DailyQuestsTest, ThoseThatEndedWhileThePlayerWasAwayAreToldInTheFirstRoom)
{
    // All three have ended, "seenToo" by having no window at all. The two that the player had seen
    // are worth telling; "unseen" is passed over.
    playWith("", times(window(-90, -50, R"("seen")")) + R"(, "allQuests": {"seen": {}, "seenToo": {}})",
             tier("", quest("seen", "", NEVER) + quest("unseen", "", NEVER) + quest("seenToo", "", NEVER)));
    // Nothing is told at login; the news waits until a room has been loaded.
    EXPECT_THAT(told, IsEmpty());
    commands.clear();
    replies["getWorldObjects.php"] =
        rt::Json::array(
            {element("rooms", "getRoomData", rt::Json::object({{"username", "p1"}, {"roomName", "Private"}}))})
            .dump();
    // The second visit shows that it is told once, and both quests travel in one command.
    for (int visit = 0; visit < 2; ++visit) {
        Core::rooms()->requestAllRoomData("p1", "Private");
        run(100);
    }
    EXPECT_THAT(told, ElementsAre("expired seen", "expired seenToo"));
    EXPECT_THAT(questCommands(), ElementsAre("activateQuest seen,seenToo false"));
}

TEST_F(QuestsTest, ChaptersAreOrderedByNumberAndMeasuredInGoals)
{
    // The chapters are sorted by the number in their name: c_1, c_2, c_10 get the indices 0, 1 and
    // 2. Sorted as text, c_10 would come before c_2.
    shared["chapters.json"] = R"({"Chapters": {
        "c_2": {"quests": ["b"], "reward": [{"itemId": "axe", "count": 3}]}, "c_10": {"quests": ["c"]},
        "c_1": {"quests": ["a", "a2"]}}})";
    playWith(quest("a", "", NEVER + "\n" + NEVER) + quest("a2", "", NEVER) +
                 quest("b", "lastContentQuest='true'", NEVER) + quest("c", "", "") + quest("x", "", NEVER),
             R"("completeQuests": ["a2"])");
    EXPECT_EQ(record("a").chapterIndex(), 0);
    EXPECT_EQ(record("c").chapterIndex(), 2);
    EXPECT_EQ(record("x").chapterIndex(), -1);
    EXPECT_THAT(manager().getEndChapterQuests(), ElementsAre("a2", "b", "c"));
    // Chapter 0 has two goals in "a" and one in "a2", and the one is done: 1 of 3 is 33. Counted
    // in quests it would be 50.
    EXPECT_EQ(manager().getChapterPCT(0), 33);
    // The only quest of this chapter has no goals, so the share is 0 and nothing is divided by
    // zero.
    EXPECT_EQ(manager().getChapterPCT(2), 0);
    // An index outside the list gives a null value in both directions, and no error.
    EXPECT_TRUE(manager().getChapterByIndex(3).isNull());
    EXPECT_TRUE(manager().getChapterByIndex(-1).isNull());
    EXPECT_EQ(manager().lastContentQuest(), "b");
    // Pays the reward of c_2 when called, although its quest is not complete; whether it is due is
    // for the caller to check.
    manager().setChapterRewards(manager().getChapterByIndex(1));
    EXPECT_EQ(count("axe"), 3);
}

TEST_F(QuestsTest, ChangeObjectsWhileTheyLast)
{
    const std::string state =
        "<States><State when='onActive' roomName='Vesk_Bakery' objectId='oven'><object steps='3'/>"
        "</State><State when='onFinished' roomName='Vesk_Bakery' objectId='oven'><object/></State>"
        "</States>";
    // These states belong to the quest and not to a condition, so their ids have no goal or
    // condition number: "q;onActive".
    playWith(quest("q", "", "<Condition type='OwnItems' itemId='axe'/>", "", state));
    const auto now = [] {
        const ContextualState* inForce = record("q").getActiveContextualState("Vesk_Bakery", "oven");
        return inForce ? inForce->stateModifierIdString : "";
    };
    // The quest is available, but its state waits until the player has opened it.
    EXPECT_EQ(now(), "");
    record("q").markAsActivatedQuest();
    EXPECT_EQ(now(), "q;onActive");
    Core::inventory()->setItemCount("axe", 1);
    // The state changes as soon as the axe is there, before any time has passed.
    EXPECT_EQ(now(), "q;onFinished");
    EXPECT_EQ(record("q").getActiveContextualState("Vesk_Bakery", "door"), nullptr);
    // This call returns both states whether in force or not, while the lookup below names the oven
    // once.
    EXPECT_EQ(record("q").getAllContextualState("Vesk_Bakery", "oven").size(), 2);
    EXPECT_THAT(record("q").getAllContextualStatesLookup(),
                ElementsAre(testing::Pair("Vesk_Bakery", ElementsAre("oven"))));
}

TEST_F(QuestsTest, BrokenContentIsRefusedWithAWord)
{
    // No condition has this type. The manager does not become ready and an error is raised; the
    // quest is not dropped in silence.
    playWith(quest("q", "", "<Condition type='Fly'/>"));
    EXPECT_FALSE(manager().isReady());
    EXPECT_THAT(errors, testing::Contains("GENERIC_ERROR"));
}

TEST(W3CDateTest, IsReadWithItsZone)
{
    constexpr double NOON = 1709294400000; // 2024-03-01 12:00 UTC
    // Results are in milliseconds since 1970. The offset is taken off, so 13:30+01:30 and
    // 07:00-05:00 are both noon. A date without a time is midnight UTC, and a missing day or month
    // counts as the first. A time without a zone is refused and not guessed, as is a zone with a
    // single digit.
    struct {
        const char* text;
        std::optional<double> ms;
    } const cases[] = {
        {"2024-03-01T12:00:00Z", NOON},
        {"2024-03-01T12:00Z", NOON},
        {"2024-03-01T13:30+01:30", NOON},
        {"2024-03-01T07:00:00.25-05:00", NOON + 250},
        {"2024-03-01", NOON - 12 * 3600000},
        {"2024-03", NOON - 12 * 3600000},
        {"2024", 1704067200000},
        {"2024-03-01T12:00:00", std::nullopt},
        {"2024-03-01T12:00+1", std::nullopt},
        {"", std::nullopt},
        {"soon", std::nullopt},
    };
    for (const auto& [text, ms] : cases) EXPECT_EQ(parseW3CDate(text), ms) << text;
}
