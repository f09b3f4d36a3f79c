// The whole story, played as honestly as a player would: the server pays for each quest.
#include "AgreementFixture.h"
#include "game/Backend/CharacterCustomization/CharacterCustomizationManager.h"
#include "game/Backend/CharacterCustomization/Data/CharLookData.h"
#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Backend/Items/ItemsManager.h"
#include "game/Backend/Quests/Data/ContextualState.h"
#include "game/Backend/Quests/QuestsManager.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Backend/Store/StoreManager.h"
#include "game/BackendInterfaces/IQuest.h"

// Two copies of the player are at work: the client's, reached through Core, and the server's,
// which change alters. Helpers first hand over what a request costs, then send it from the client.
// A run, in the helper or at the end of fulfil, lets it take effect before a result is read.
class StoryTest : public AgreementTest {
protected:
    using Condition = ::server::Quest::Condition;

    StoryTest()
    {
        // The XP is set on both sides, since change touches only the server's player.
        change([](::server::Player& player) { player.items["XP"] = 10'000; });
        Core::inventory()->setItemCount("XP", 10'000);
        run(2000);
        enter("Private");
    }

    void get(const std::string& item, int count)
    {
        give(item, count);
        Core::inventory()->setItemCount(item, static_cast<unsigned>(count));
    }
    void work(const game::IQuest& quest, const std::string& place)
    {
        // A place is "room/object": "Vesk_Bakery/oven" gives "Vesk_Bakery" and "oven". Without a
        // slash, both parts are the whole text.
        const std::string room = place.substr(0, place.find('/')), id = place.substr(place.find('/') + 1);
        const auto object = Core::rooms()->getRoomData(room)->getInteractiveObjectDesc(id);
        // Null when the quest has no state of its own for this object. The steps then go out with
        // an empty modifier.
        const game::ContextualState* state = quest.getActiveContextualState(room, id);
        // Must come before the loop, which reads steps, costs and conditions from the object.
        if (state) object->setContextualState(state->stateModifier);
        for (int step = 0; step < object->steps; ++step) {
            for (const auto& cost : object->costs) give(cost.itemId(), 20);
            for (const auto& needed : object->activityConditions) give(needed.itemId(), 5);
            Core::interactions()->interacteWithObject(room, id, step, state ? state->stateModifierIdString : "");
        }
        // The object description outlives this call, so the quest's state is taken off again
        // before another quest uses it.
        object->resetToDefaultInteractionState();
    }
    const game::ItemBuilding& building(const std::string& type)
    {
        // A cast to a reference throws std::bad_cast when the item is not a building.
        return dynamic_cast<const game::ItemBuilding&>(*Core::items()->getItemById(type));
    }
    void build(const std::string& type)
    {
        for (const auto& [id, part] : building(type).price()) give(id, 1000);
        Core::store()->requestBuyItem(type, 1);
        // The running number keeps ids apart when one type is built repeatedly: the first two
        // objects of the test end in 1 and 2.
        Core::interactions()->addPrivateRoomObject(type + std::to_string(++mBuilt), "Private", type, "1:1:e");
    }
    std::string anyOf(const std::string& type)
    {
        // Filled by look from inside change. If several buildings match, the last one visited
        // wins.
        std::string found;
        const auto look = [&](::server::Player& player) {
            for (const auto& [id, owned] : player.buildings)
                if (owned.type == type) found = id;
        };
        change(look);
        // Builds only when the server knows no such building, then looks again. The id is still
        // empty if that purchase failed.
        if (found.empty()) build(type), run(200), change(look);
        return found;
    }
    void finish(const std::string& type)
    {
        const std::string id = anyOf(type);
        for (const auto& part : building(type).upgrades().front()) give(part.itemId(), 50);
        Core::interactions()->finishBuildingPrivateRoomObject(id, type, "Private");
    }
    void produce(const std::string& type, const std::string& option, bool isCollected)
    {
        const std::string id = anyOf(type);
        // Puts the building at level 1 and idle, whatever an earlier quest left it doing, so one
        // building can serve many productions.
        change([&](::server::Player& player) { player.buildings[id].level = 1, player.buildings[id].operation = ""; });
        for (const auto& part : building(type).getMiningById(option)->recipePrice()) give(part.itemId(), 50);
        Core::interactions()->minePrivateRoomObject(id, "Private", type, option);
        run(200);
        if (!isCollected) return;
        // An end time of 0 has already passed, so the reward can be picked without waiting out the
        // production.
        change([&](::server::Player& player) { player.buildings[id].operationEnds = 0; });
        give("energy", 20);
        Core::interactions()->pickMiningReward(id, "Private", 1, type, option);
        run(200);
    }
    // The workshop and the recipe that make an item.
    void craft(const std::string& item)
    {
        // Only the first entry of a loot table counts, and the first option that matches is
        // produced once. If none matches, nothing is requested and the quest stays incomplete.
        for (const auto& [type, rules] : world.items)
            for (const auto& option : rules.productions)
                if (const auto loot = world.lootTables.find(option.lootTable);
                    loot != world.lootTables.end() && loot->second.front().itemId == item)
                    return produce(type, option.id, true);
    }
    void wearCouture()
    {
        rt::Json look = rt::Json::parse(shared["baseCharLook.json"]);
        const rt::Json hat = rt::Json::object({{"itemId", "MHATStars"}, {"itemType", "HAT"}, {"itemColor", 0}});
        for (const char* gender : {"male", "female"}) {
            rt::Json described = look[gender];
            // The hat replaces the whole item list, for both genders.
            described.set("itemList", rt::Json::array({hat}));
            look.set(gender, described);
        }
        Core::characterCustomization()->requestSaveCharacter("Anna", std::make_shared<game::CharLookData>(look));
    }
    // Turns one server condition into the client actions that meet it. A type not listed here does
    // nothing but pass time, so the test then reports the quest as incomplete.
    void fulfil(const game::IQuest& quest, const Condition& condition)
    {
        const std::string& type = condition.type;
        const std::string& about = condition.about;
        const int count = static_cast<int>(condition.count);
        if (type == "InteractiveObject") work(quest, about);
        if (type == "OwnItems" || type == "InteractObjectForLoot") get(about, count);
        if (type == "Consumable") give(about, 1), Core::interactions()->useConsumable(about);
        if (type == "FinishBuilding") finish(about);
        if (type == "PlayMusic") Core::quests()->notifyMusicPlaying("house_song");
        if (type == "WearItem") wearCouture();
        if (type == "HavePrivateRoomItemFromStorage")
            Core::interactions()->addPrivateRoomObjectFromStorage(anyOf(about), about, "Private", "1:1:e");
        if (type == "BuyPrivateRoomItem" || type == "HavePrivateRoomItem")
            for (int i = 0; i < count; ++i) build(about);
        // Each round is also collected, even for the type that asks only for a start, which leaves
        // the building free for the next round.
        if (type == "MinePrivateRoomObject" || type == "StartMiningPrivateRoomObject")
            for (int i = 0; i < count; ++i) produce(about, building(about).miningOptions().front().miningId(), true);
        // Here the part before the slash is the workshop and the rest is the recipe. The
        // production is left running.
        if (type == "StartCraft") produce(about.substr(0, about.find('/')), about.substr(about.find('/') + 1), false);
        if (type == "HarvestCraftingItem") craft(about);
        if (type == "ExploreArea") {
            give("currency", 5000);
            Core::rooms()->requestUncoverGloomedCell("anna", "Private", about);
        }
        run(300);
    }

    // Read from shared, which belongs to a base class and so exists before this member.
    const ::server::World world{shared};
    int mBuilt = 0;
};

TEST_F(StoryTest, EachQuestPaysOnBothSides)
{
    std::set<std::string> played;
    // std::exchange clears the flag before each pass, and a newly played quest sets it again. The
    // available quests are asked for afresh every time, and a pass with nothing new ends the loop.
    for (bool isNew = true; std::exchange(isNew, false);) {
        auto open = Core::quests()->getAvailableQuests();
        std::ranges::stable_partition(open, &game::IQuest::isDailyQuest); // the story can end them
        for (game::IQuest* quest : open) {
            // Community quests are skipped before the insert, so they don't count as played. A
            // quest seen in an earlier pass fails the insert.
            if (quest->isCommunity() || !played.insert(quest->questId()).second) continue;
            isNew = true;
            quest->markAsActivatedQuest();
            // The conditions come from the server's world, and at throws if the server has no
            // quest of that id.
            for (const auto& [place, condition] : world.quests.at(quest->questId()).conditions)
                fulfil(*quest, condition);
            run(500);
            EXPECT_TRUE(quest->isComplete()) << quest->questId();
            change([&](::server::Player& player) {
                EXPECT_TRUE(player.quests[quest->questId()].complete) << quest->questId();
            });
        }
    }
    // Without this, a world that offered no quests would pass.
    EXPECT_GT(played.size(), 10u);
    EXPECT_THAT(errors, testing::IsEmpty());
}
