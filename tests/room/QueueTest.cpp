/*
 * Drives a QueueController with three recording entries and compares the order of the callbacks it
 * makes. The constructor already queues a, b, a and c, so a test either checks those first events
 * or calls whatHappened() to throw them away before it acts. Every Work writes into the fixture's
 * one list, which whatHappened() empties on reading, so an expectation covers what came since the
 * last look.
 */
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/Components/RoomManagementComp/Objects/IQueueObject.h"
#include "game/Controllers/QueueController.h"
#include "game/utils/GlobalEvents.h"

#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

class QueueTest : public testing::Test {
protected:
    struct Work : IQueueObject {
        Work(QueueTest& test_, std::string name_) : test(test_), name(std::move(name_)) {}
        void startInteraction() override { test.happened.push_back(name + " starts"); }
        void cancelInteraction() override { test.happened.push_back(name + " is cancelled"); }
        void addedToQueue() override { test.happened.push_back(name + " waits"); }
        QueueTest& test;
        std::string name;
    };
    std::shared_ptr<Work> work(const char* name) { return std::make_shared<Work>(*this, name); }
    std::vector<std::string> whatHappened() { return std::exchange(happened, {}); }

    QueueTest()
    {
        queue.init();
        // The same object a takes two places, so the tests see how the queue tells its turns
        // apart.
        for (const auto& each : {a, b, a, c}) queue.addObjectToQueue(each);
    }

    QueueController queue;
    std::vector<std::string> happened;
    std::shared_ptr<Work> a = work("a"), b = work("b"), c = work("c");
};

TEST_F(QueueTest, EntriesRunOneAfterAnother)
{
    EXPECT_THAT(whatHappened(), ElementsAre("a starts", "b waits", "a waits", "c waits"));
    queue.endInteraction(*c); // it isn't its turn
    EXPECT_THAT(whatHappened(), IsEmpty());
    for (const auto& each : {a, b, a}) queue.endInteraction(*each);
    EXPECT_THAT(whatHappened(), ElementsAre("b starts", "a starts", "c starts"));
    queue.endInteraction(*c);
    EXPECT_FALSE(queue.isQueueDoingSomething());
}

TEST_F(QueueTest, WhatHasGoneLeavesItsPlacesToOthers)
{
    whatHappened();
    // Both places of a go, so after b the turn passes straight to c.
    queue.withdraw(*a); // at work, and waiting once more
    EXPECT_THAT(whatHappened(), ElementsAre("b starts"));
    queue.endInteraction(*b);
    EXPECT_THAT(whatHappened(), ElementsAre("c starts"));
    queue.withdraw(*c);
    EXPECT_FALSE(queue.isQueueDoingSomething());
}

TEST_F(QueueTest, AFailureAndANewRoomDropEverything)
{
    whatHappened();
    // One failure cancels the four places in queue order, and a twice as it holds two.
    queue.notifyInteractionFailed(*a);
    EXPECT_THAT(whatHappened(), ElementsAre("a is cancelled", "b is cancelled", "a is cancelled", "c is cancelled"));

    queue.addObjectToQueue(a);
    queue.addObjectToQueue(b);
    GlobalEvents::dispatch(RoomEvent::LEAVE_ROOM);
    EXPECT_THAT(whatHappened(), ElementsAre("a starts", "b waits", "a is cancelled", "b is cancelled"));
    queue.addObjectToQueue(c);
    // Here a has no place any more, so its end must not finish c.
    queue.endInteraction(*a); // a late end from the last room
    EXPECT_THAT(whatHappened(), ElementsAre("c starts"));
    EXPECT_TRUE(queue.isQueueDoingSomething());
}
