/*
 * Checks how managers hold back events and when they become ready. A small manager subclass lets
 * the tests dispatch events, and the fixture notes the type of what it hears in `heard`, so the
 * tests compare orders of arrival. There are two kinds of waiting: a replay shared by the
 * managers, started through BaseDispatcher, and a queue that a single manager switches on and off.
 * Readiness follows the login and the run of the init hook.
 */
#include "game/Backend/Authentication/AuthenticationManager.h"
#include "game/Backend/BaseManager.h"
#include "link/ServerFixture.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Manager : public game::BaseManager {
public:
    void raise(const char* type, bool ignoreQueue = false) { dispatchEvent(rt::Event(type), ignoreQueue); }
    std::function<void()> onInit = [] {};

protected:
    void onInitManager() override { onInit(); }
};

} // namespace

class ManagerTest : public ServerTest {
protected:
    ManagerTest() { start(); }

    void hear(Manager& manager, const char* type, std::function<void()> react = nullptr)
    {
        manager.listen(type, &owner, [this, type, react](rt::Event&) {
            // Noted before the reaction runs, so a listener that throws still leaves its type in
            // the list.
            heard.push_back(type);
            if (react) react();
        });
    }
    std::vector<std::string> heard;
};

TEST_F(ManagerTest, EventsWaitForTheReplayAndThoseRaisedMeanwhileComeLast)
{
    Manager first, second;
    first.raise("a");
    second.raise("b");
    first.raise("at once", true);
    EXPECT_THAT(heard, IsEmpty());

    // The "c" raised here, in the middle of the replay, must queue behind the "b" already waiting.
    hear(first, "a", [&] { first.raise("c"); });
    hear(second, "b");
    hear(first, "c");
    // Its event was dispatched before there was a listener and isn't kept, so it stays out of the
    // list.
    hear(first, "at once");
    game::BaseDispatcher::playAllQueuedEvents();
    EXPECT_THAT(heard, ElementsAre("a", "b", "c"));
    second.raise("b");
    EXPECT_EQ(heard.back(), "b");
}

TEST_F(ManagerTest, AManagerHoldsItsOwnEventsWhileAnInteractionRuns)
{
    game::BaseDispatcher::playAllQueuedEvents();
    Manager manager, other;
    hear(manager, "a", [&] {
        manager.playEvents(); // changes nothing
        manager.raise("b");
    });
    hear(manager, "b", [] { throw std::runtime_error("a listener's fault"); });
    hear(other, "o");

    manager.queueEvents();
    manager.raise("a");
    other.raise("o");
    EXPECT_THAT(heard, ElementsAre("o"));
    manager.playEvents();
    EXPECT_THAT(heard, ElementsAre("o", "a", "b"));
    // The listener's exception must not leave the manager queueing: this event arrives directly,
    // as the fourth.
    manager.raise("b");
    EXPECT_EQ(heard.size(), 4u);
}

TEST_F(ManagerTest, IsReadyAfterItsInitialisationAndOneThatFailsIsSaid)
{
    // Made after the authentication manager, it polls from the login on.
    Manager manager, broken;
    bool readyDuringInit = true;
    manager.onInit = [&] { readyDuringInit = manager.isReady(); };
    broken.onInit = [] { throw std::runtime_error("no content"); };
    run(200);
    EXPECT_FALSE(manager.isReady());

    replies["login.php"] = loginReply("anna");
    game::Core::authentication()->requestLogin("LOGIN_UNP", "anna", "secret");
    run(200);
    EXPECT_TRUE(manager.isReady());
    EXPECT_FALSE(readyDuringInit);
    EXPECT_FALSE(broken.isReady());
    EXPECT_THAT(errors, ElementsAre("GENERIC_ERROR"));
}
