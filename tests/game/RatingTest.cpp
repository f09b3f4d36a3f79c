/*
 * Checks when the rating prompt is due, by moving the clock and asking again. The store is set
 * before the start and taken away at the end, because it is set statically and would reach later
 * tests. Settings changed during a test take effect on the prompt already built from them.
 */
#include "game/Components/NewsComp/RatingPrompt.h"
#include "game/Storage/LocalStoreWrapper.h"
#include "link/ServerFixture.h"

using rt::Json;

// A device that remembers what its player said about the game.
class RatingTest : public ServerTest {
protected:
    static constexpr double DAY = 86'400'000;

    RatingTest()
    {
        game::QWBackend::setLocalStore(std::make_shared<game::LocalStoreWrapper>());
        start();
    }
    ~RatingTest() override { game::QWBackend::setLocalStore(nullptr); }
    void pass(double days) { clock.advance(days * DAY); }

    Json settings = Json::object({{"rateboxEnabled", true}, {"rateboxMinDays", 2}});
    game::RatingPrompt prompt{settings};
};

TEST_F(RatingTest, AsksWhoHasPlayedForAWhile)
{
    EXPECT_FALSE(prompt.isDue(4));
    pass(3);
    EXPECT_FALSE(prompt.isDue(5)) << "the days count from here on";
    pass(1.9);
    EXPECT_FALSE(prompt.isDue(6));
    // Now 1.9 + 0.2 = 2.1 days have passed since the call with 5, more than the 2 required; the 3
    // days before that call don't count.
    pass(0.2);
    EXPECT_TRUE(prompt.isDue(6));
    settings.set("rateboxEnabled", false);
    EXPECT_FALSE(prompt.isDue(6));
}

TEST_F(RatingTest, RemembersTheAnswer)
{
    settings.remove("rateboxMinDays");
    prompt.answer("later");
    EXPECT_FALSE(prompt.isDue(5));
    pass(5.1);
    EXPECT_TRUE(prompt.isDue(5));
    prompt.answer("something else");
    EXPECT_TRUE(prompt.isDue(5));

    prompt.answer("rate");
    pass(100);
    EXPECT_FALSE(prompt.isDue(5));
    settings.set("rateboxAskIfRatedBefore", "2100-01-01");
    EXPECT_TRUE(prompt.isDue(5)) << "there is much that is new";
    // Answering again closes the question although the date is still ahead.
    prompt.answer("rate");
    EXPECT_FALSE(prompt.isDue(5));

    prompt.answer("wontrate");
    pass(1000);
    EXPECT_FALSE(prompt.isDue(5));
}
