/*
 * Checks in which order a dispatcher calls its listeners and what happens when they change the
 * list, throw or stop the event. Listeners write their names into a shared list of calls, which
 * the tests compare after each dispatch. The fixture holds the dispatcher and that list, so both
 * outlive the listeners made within a test.
 */
#include "runtime/events/EventDispatcher.h"
#include "runtime/events/UncaughtErrors.h"

#include <gmock/gmock.h>

#include <stdexcept>

using namespace rt;
using testing::ElementsAre;

namespace {

// Being an Owner ties its registrations to its life. It keeps a reference to the calls, which have
// to live longer.
class Listener : public Owner {
public:
    explicit Listener(std::vector<std::string>& calls, std::string name = "x") : mCalls(calls), mName(std::move(name))
    {
    }
    void note(Event&) { mCalls.push_back(mName); }
    void noteToo() { mCalls.push_back(mName + "2"); }

private:
    std::vector<std::string>& mCalls;
    std::string mName;
};

class Dispatch : public testing::Test {
protected:
    EventDispatcher dispatcher;
    std::vector<std::string> calls;
};

TEST_F(Dispatch, RunsByPriorityThenOrderOfAddingAndEachListenerOnce)
{
    Listener a(calls, "a"), b(calls, "b"), c(calls, "c");
    dispatcher.addEventListener("go", &a, &Listener::note);
    dispatcher.addEventListener("go", &b, &Listener::note);
    // Owner and method together make a listener, so this second adding changes nothing and a keeps
    // its place before b. noteToo() counts as another one.
    dispatcher.addEventListener("go", &a, &Listener::note);
    dispatcher.addEventListener("go", &a, &Listener::noteToo);
    dispatcher.addEventListener("go", &c, &Listener::note, {.priority = 1});
    dispatcher.dispatchEvent(Event("go"));
    EXPECT_THAT(calls, ElementsAre("c", "a", "b", "a2"));
}

TEST_F(Dispatch, ListenersMayChangeTheListWhileItRuns)
{
    Listener late(calls, "late"), removed(calls, "removed");
    auto gone = std::make_unique<Listener>(calls, "gone");
    Listener self(calls);
    // This runs first. The two listeners behind it, one removed and one whose owner is destroyed,
    // must not be called any more in the same dispatch, and the one added has to wait for the
    // next. There it is added again, yet runs once.
    dispatcher.listen("go", &self, [&](Event&) {
        dispatcher.removeEventListener("go", &removed, &Listener::note);
        dispatcher.addEventListener("go", &late, &Listener::note);
        gone.reset();
    });
    dispatcher.addEventListener("go", &removed, &Listener::note);
    dispatcher.addEventListener("go", gone.get(), &Listener::note);
    dispatcher.dispatchEvent(Event("go"));
    EXPECT_THAT(calls, ElementsAre());
    dispatcher.dispatchEvent(Event("go"));
    EXPECT_THAT(calls, ElementsAre("late"));
}

TEST_F(Dispatch, AnErrorEndsOnlyItsListenerAndReachesTheHandlers)
{
    Listener self(calls, "after");
    std::string seen;
    const auto id = uncaughtErrors().listen(UncaughtErrorEvent::UNCAUGHT_ERROR, &self, [&](Event& event) {
        seen = dynamic_cast<UncaughtErrorEvent&>(event).text;
    });
    dispatcher.listen("go", &self, [](Event&) { throw std::runtime_error("broken"); });
    dispatcher.addEventListener("go", &self, &Listener::note);
    dispatcher.dispatchEvent(Event("go"));
    // uncaughtErrors() is shared by the whole program, while the handler writes to a local of this
    // test.
    uncaughtErrors().unlisten(id);
    EXPECT_EQ(seen, "broken");
    EXPECT_THAT(calls, ElementsAre("after"));
}

TEST_F(Dispatch, StoppingAtOnceKeepsTheEventFromLaterListeners)
{
    Listener self(calls);
    dispatcher.listen("go", &self, [](Event& event) { event.stopImmediatePropagation(); });
    dispatcher.addEventListener("go", &self, &Listener::note);
    dispatcher.dispatchEvent(Event("go"));
    EXPECT_THAT(calls, ElementsAre());
}

} // namespace
