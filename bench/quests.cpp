// What the rules of 500 quests cost after something has happened.
#include "quests/QuestsFixture.h"

#include <benchmark/benchmark.h>

namespace {

// A story of 500 quests, half of them played through, with 50 open ones at the front.
class LongStory : public QuestsTest {
public:
    // Quest i depends on quest i - 50, and the first 250 are complete. So exactly 250 to 299 are
    // open: 250 needs 200, which is done, while 300 needs 250, which isn't.
    LongStory()
    {
        const std::string goals = "<Condition type='OwnItems' itemId='axe' count='9'/>\n"
                                  "<Condition type='InteractiveObject' objectId='oven'/>\n"
                                  "<Condition type='MinePrivateRoomObject' objectType='mill' count='3'/>";
        std::string quests, complete;
        for (int i = 0; i < 500; ++i) {
            // Ten quests share a chapter: number 123 is chapter12_quest123 and depends on
            // chapter7_quest73.
            const std::string id = "chapter" + std::to_string(i / 10) + "_quest" + std::to_string(i);
            const std::string depends =
                i < 50 ? "" : "chapter" + std::to_string((i - 50) / 10) + "_quest" + std::to_string(i - 50);
            quests += quest(id, "depends='" + depends + "'", goals);
            if (i < 250) complete += (i ? ",\"" : "\"") + id + "\"";
        }
        playWith(quests, "\"completeQuests\": [" + complete + "]");
        run(1000);
    }
    // Needed only to make the fixture instantiable; the benchmarks call its methods directly.
    void TestBody() override {}

    static void changeCount(int count) { game::Core::inventory()->setItemCount("axe", count); }
    static void update() { manager().notifeQuestExpire({}); }
    static std::size_t openQuests() { return available().size(); }
};

void updatingTheOpenQuests(benchmark::State& state)
{
    LongStory story;
    // With any other number of open quests the time would describe a different story.
    if (story.openQuests() != 50) return state.SkipWithError("the story isn't there");
    for (auto _ : state) story.update();
}
BENCHMARK(updatingTheOpenQuests)->Unit(benchmark::kMicrosecond);

void countingAnItem(benchmark::State& state)
{
    LongStory story;
    int count = 0;
    // Runs through 1 to 7 and 0, so each call changes the count. It stays below the 9 axes that
    // the goals ask for, and no quest gets its item goal fulfilled along the way.
    for (auto _ : state) story.changeCount(++count % 8);
}
BENCHMARK(countingAnItem)->Unit(benchmark::kMicrosecond);

} // namespace
