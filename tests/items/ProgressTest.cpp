/*
 * Checks how experience, skills and time change the player's counts. A change of XP can raise the
 * level, which gives rewards, raises the energy limit and refills what the skills limit; skill
 * points buy higher limits; a timer gives energy back. ProgressTest records the level and renewal
 * events next to the counts and the calls to the server, so each test can compare all three.
 */
#include "PlayerFixture.h"
#include "game/Backend/RenewableItems/Events/RenewableItemUpdate.h"
#include "game/Backend/RenewableItems/RenewableItemsManager.h"
#include "game/Backend/UserLevel/Data/LevelData.h"
#include "game/Backend/UserLevel/Events/UserLevelUpEvent.h"
#include "game/Backend/UserLevel/UserLevelManager.h"
#include "game/Backend/UserSkills/UserSkillsManager.h"
#include "game/BackendInterfaces/IUserSkillData.h"

namespace {

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

class ProgressTest : public PlayerTest {
protected:
    // Hides the login() of PlayerTest and adds two more listeners. They come after the login, so
    // the lists hold what happens from then on.
    void login(const std::string& counts)
    {
        PlayerTest::login(counts);
        Core::userLevel()->addEventListener(UserLevelEvents::LEVEL_UP_EVENT, this, &ProgressTest::onLevelUp);
        Core::renewableItemsManager()->addEventListener(RenewableItemsEvents::REWNEWABLE_ITEM_UPDATE, this,
                                                        &ProgressTest::onRenewable);
    }
    // The data counts levels from 0 while userLevel() counts from 1: an event with 1 means that
    // the player is now at level 2.
    void onLevelUp(UserLevelUpEvent& event) { levels.push_back(event.levelData().level()); }
    void onRenewable(RenewableItemUpdate& event) { secondsLeft.push_back(event.timeLeftForRenewal()); }

    std::vector<unsigned> levels, secondsLeft;
};

TEST_F(ProgressTest, TheLevelFollowsTheExperienceAtLogin)
{
    const struct {
        const char* experience;
        int level, next;
        // At the last level there is no next target and -1 stands for it, as for 250 and 9999. 100
        // is already level 2: a level begins at its XP, not after it.
        unsigned previous;
    } cases[] = {{"0", 1, 100, 0}, {"99", 1, 100, 0}, {"100", 2, 250, 100}, {"250", 3, -1, 250}, {"9999", 3, -1, 250}};
    for (const auto& test : cases) {
        // The level is worked out from the XP at login, so each case needs a start of its own.
        stop();
        begin();
        login(std::string(R"({"XP": )") + test.experience + "}");
        EXPECT_EQ(Core::userLevel()->userLevel(), test.level) << test.experience;
        EXPECT_EQ(Core::userLevel()->nextLevelUpTarget(), test.next) << test.experience;
        EXPECT_EQ(Core::userLevel()->previousLevelTarget(), test.previous) << test.experience;
        // A level found at login is not a level gained: the server isn't told and the axe of level
        // 2 isn't given.
        EXPECT_THAT(sent("userLevel.php", "level"), IsEmpty());
        EXPECT_EQ(count("axe"), 0);
    }
}

TEST_F(ProgressTest, ALevelBringsRewardsAndFullEnergy)
{
    login(R"({"XP": 90, "energy": 3, "stamina": 2})");
    // 90 + 10 reaches exactly 100, the start of level 2.
    Core::inventory()->addToItemCount("XP", 10);
    run();
    EXPECT_THAT(levels, ElementsAre(1u));
    EXPECT_EQ(count("axe"), 1);
    // The limit rises from 50 to 55 before the refill, so energy ends at the new limit. Stamina is
    // refilled too, to its unchanged 10.
    EXPECT_EQ(count("energy"), 55);
    EXPECT_EQ(count("stamina"), 10);
    EXPECT_EQ(Core::userSkills()->getSkillDataObject("energy")->skillValue(), 55);
    EXPECT_THAT(sent("userLevel.php", "level"), ElementsAre("1"));

    // Losing experience doesn't take a level away.
    Core::inventory()->setItemCount("XP", 5);
    EXPECT_EQ(Core::userLevel()->userLevel(), 2);
}

TEST_F(ProgressTest, LevelsPassedOverGiveNothing)
{
    login(R"({"XP": 0})");
    // 300 passes both 100 and 250 in one step. There is a single event, for the last level, and
    // just its 30 currency is given; the axe of the level between is lost.
    Core::inventory()->addToItemCount("XP", 300);
    run();
    EXPECT_THAT(levels, ElementsAre(2u));
    EXPECT_EQ(count("axe"), 0);
    EXPECT_EQ(count("currency"), 30);
    EXPECT_THAT(sent("userLevel.php", "level"), ElementsAre("2"));
}

TEST_F(ProgressTest, ExperienceAmongTheRewardsCountsAfterwards)
{
    // The reward of the first level gained is itself enough for the next: 10 + 10 = 20.
    shared["userlevel.json"] =
        R"({"levels": [{"XP": 0}, {"XP": 10, "maxEnergy": 5, "rewards": [{"itemId": "XP", "count": 10}]},
        {"XP": 20, "maxEnergy": 6}]})";
    login(R"({"XP": 0})");
    Core::inventory()->addToItemCount("XP", 10);
    // The second rise comes after the first is complete, so the events are in order and the energy
    // ends at 6, not 5. All of it happens within the call, without a turn of the loop.
    EXPECT_THAT(levels, ElementsAre(1u, 2u));
    EXPECT_EQ(count("energy"), 6);
}

TEST_F(ProgressTest, ASkillCostsPoints)
{
    login(R"({"skillPoint": 4, "energy": 20, "stamina": 3})");
    UserSkillsManager& skills = *Core::userSkills();
    // The skill costs 3 of the 4 points and gains 2: the limit goes from 50 to 52 and the count
    // from 20 to 22.
    EXPECT_EQ(skills.spendSkillPoint("energy"), 52);
    EXPECT_EQ(count("skillPoint"), 1);
    EXPECT_EQ(count("energy"), 22);
    // One point is left and three are needed, so the old limit is returned and nothing is sent.
    EXPECT_EQ(skills.spendSkillPoint("energy"), 52); // too dear now
    EXPECT_EQ(count("skillPoint"), 1);
    EXPECT_EQ(skills.spendSkillPoint("stamina"), 15);
    run();
    EXPECT_THAT(sent("userSkills.php", "skillId"), ElementsAre("energy", "stamina"));
    EXPECT_EQ(skills.getSkillDataObject("energy")->itemValue(), 22);
    EXPECT_EQ(skills.getSkillDataObject("stamina")->itemValue(), -1); // no such item here
}

TEST_F(ProgressTest, EnergyComesBackUpToItsMaximum)
{
    login(R"({"energy": 42})");
    run(1000);
    // About a second of the 300 has gone. The range allows for the moment at which the login was
    // answered.
    EXPECT_THAT(secondsLeft, ElementsAre(testing::AllOf(testing::Ge(298u), testing::Le(299u))));
    // Stops just short of the 300 seconds; the next 2000 ms cross them.
    run(298'000);
    EXPECT_EQ(count("energy"), 42);
    run(2000);
    EXPECT_EQ(count("energy"), 47);
    run(300'000);
    // 47 + 5 would be 52 and is cut to the limit.
    EXPECT_EQ(count("energy"), 50);
    run(600'000);
    EXPECT_EQ(count("energy"), 50);
    // Two refills, two calls: at the limit the timer asks for nothing more.
    EXPECT_EQ(sent("renewableItems.php", "action").size(), 2u);
}

TEST_F(ProgressTest, ASleepBringsOneRefill)
{
    login(R"({"energy": 10})");
    // The clock moves while the loop stands still, as in a sleeping device. Five intervals pass,
    // but waking brings one refill, 10 to 15.
    clock.advance(5 * 300'000);
    runtime.dispatchEvent(rt::Event("activate"));
    run(10);
    EXPECT_EQ(count("energy"), 15);
    // The next interval begins at the waking, so 299 seconds aren't enough and 301 are.
    run(299'000);
    EXPECT_EQ(count("energy"), 15);
    run(2000);
    EXPECT_EQ(count("energy"), 20);
}

} // namespace
