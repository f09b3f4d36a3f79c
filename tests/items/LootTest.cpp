/*
 * Checks the path of loot from the event that announces it to its collection. An AppLootEvent
 * makes LootMobile put pieces on the room's overlay; each asks for a landing animation, waits a
 * second or for a tap, and then reports itself with a PickedLootEvent. The fixture plays the room
 * and answers the animation requests itself, so the timing comes from the loop alone. Further
 * tests cover loot sent by the server and the copies that a GPU renderer draws in place of the
 * pieces.
 */
#include "PlayerFixture.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/ItemsStorage/PrivateRoomItemsStorage.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/Backend/UserStorage/UserStorage.h"
#include "game/Components/LootComp/ILootRoom.h"
#include "game/Components/LootComp/LootMobile.h"
#include "game/Controllers/LootController.h"
#include "game/Events/AnimationRequestEvent.h"
#include "game/Events/AppLootEvent.h"
#include "game/Events/PickedLootEvent.h"
#include "game/Renderer/HWRD2.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/clips/ClipLibrary.h"
#include "runtime/display/Stage.h"
#include "runtime/gpu/GlStage3D.h"
#include "runtime/gpu/OffscreenGl.h"
#include "runtime/sound/MixerDevice.h"

namespace {

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

// The symbol for rewards, with a labelled picture for each of currency, skillPoint and energy.
// Other items get their picture over HTTP.
constexpr const char* REWARD =
    R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 60 60" data-frames="5" data-stop="1 5">
  <g id="imageContainer"><g id="imageSize"><g id="itemIcon" data-stop="all">
    <rect data-label="currency" width="60" height="60"/><rect data-label="skillPoint" width="60" height="60"/>
    <rect data-label="energy" width="60" height="60"/></g></g></g></svg>)";
constexpr const char* PICTURE =
    R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100"><rect width="100" height="100"/></svg>)";

// The test is itself the room that LootMobile asks for its name, its overlay and the places of
// objects, so a test changes the room by setting a member.
class LootTest : public PlayerTest, public ILootRoom {
protected:
    // The members are already built when this body runs, so loot exists before the login. Symbols,
    // sound and content are set up ahead of login().
    LootTest()
    {
        write("symbols/RewardsSymbol.svg", REWARD);
        runtime.clips = std::make_shared<rt::ClipLibrary>(folder / "symbols");
        runtime.sound = std::make_shared<rt::MixerDevice>(clock, folder, rt::MixerDevice::Output::none);
        shared["Items/equipment.json"] = R"({"items": {"axe": {"category": "Tools"}, "bow": {"category": "Tools"}}})";
        http->answer = [this](const rt::HttpRequest& request) -> std::optional<std::string> {
            // Requests for pictures of Tools are answered here; the rest goes to the fixture's
            // server.
            if (request.url.find("/Items/Tools/") == std::string::npos) return serve(request);
            // No archive exists for an item, just a plain picture.
            return request.url.find(".zip") == std::string::npos ? std::optional<std::string>(PICTURE) : std::nullopt;
        };
        login();
        ConfigurationManager::setDevice("google");
        Symbols::init();
        stage->addChild(overlay);
        GlobalEvents::addEventListener(AnimationRequestEvent::ON_ANIMATION_REQUEST, this, &LootTest::onAnimation);
        GlobalEvents::addEventListener(PickedLootEvent::PICKED_LOOT_EVENT, this, &LootTest::onPicked);
        // Without this the bow would wait for a tap, as the tutorial test shows.
        Core::userStorage()->userData().set("TUTORIAL_COMPLETE", true);
    }
    // The renderer is global, so one left by a test that stopped early would reach the next test.
    ~LootTest() override { HardwareRoomDisplay::setInstance(nullptr); }

    std::string currentRoomName() const override { return room; }
    std::shared_ptr<rt::Sprite> venueOverlayLayer() const override { return overlay; }
    std::optional<rt::Point> placeOnOverlay(const std::string& objectId) const override
    {
        // No place is given for an unknown object, nor for the tree while the room is being
        // rebuilt.
        return isStanding && objectId == "tree" ? std::optional(rt::Point{40, 50}) : std::nullopt;
    }
    std::string localPlayerId() const override { return "p1"; }

    // Tells LootMobile that the room is ready; loot dropped before the first call is not shown.
    void enter() { GlobalEvents::dispatchEvent(RoomEvent(RoomEvent::ROOM_LOADED, nullptr)); }
    void drop(std::vector<LootEntry> loot, const std::string& object = "tree", bool autoAward = false)
    {
        // The loot belongs to Vesk_Bakery whatever room is set to, which lets a test drop loot for
        // a room the player has left.
        GlobalEvents::dispatchEvent(AppLootEvent(std::move(loot), object, "Vesk_Bakery", autoAward));
    }
    // A piece's name begins with its item and its amount, so the names show how a drop was split.
    std::vector<std::string> names() const
    {
        std::vector<std::string> names;
        for (const auto& piece : overlay->children()) names.push_back(piece->name);
        return names;
    }

    // Pieces land at once; what is collected leaves the room.
    void onAnimation(AnimationRequestEvent& event)
    {
        // The landing is completed within the request itself and isn't noted in animations, which
        // lists the later ones.
        if (event.animationType() == AnimationsTypes::REWARD_ITEM_ANIMATION && landing)
            return event.onComplete()(event.objectMC());
        animations.push_back(event.animationType());
        // The piece is taken off the overlay in place of a real flight, and the request's
        // completion is not called.
        if (event.objectMC()) event.objectMC()->removeFromParent();
    }
    void onPicked(PickedLootEvent& event) { picked.push_back(event.lootType() + std::to_string(event.lootCount())); }

    std::string room = "Vesk_Bakery";
    bool landing = true, isStanding = true;
    std::shared_ptr<rt::Stage> stage = std::make_shared<rt::Stage>(1024, 768);
    std::shared_ptr<rt::Sprite> overlay = std::make_shared<rt::Sprite>();
    // Declared after room and overlay: it is built once they exist and destroyed before them.
    LootMobile loot{*this};
    std::vector<std::string> animations, picked;
};

TEST_F(LootTest, AnAmountFallsInOneOrMorePieces)
{
    enter();
    const struct {
        const char* item;
        double count;
        std::vector<std::string> pieces;
    } cases[] = {
        {"currency", 10, {"currency:10:false"}},
        {"currency", 11, {"currency:5:false", "currency:5:false"}},
        {"currency", 100, {"currency:50:false", "currency:50:false"}},
        {"currency", 101, {"currency:33:false", "currency:33:false", "currency:33:false"}},
        {"skillPoint", 2, {"skillPoint:1:false", "skillPoint:1:false"}},
        {"skillPoint", 0, {}},
        {"axe", 7, {"axe:7:false"}},
        {"unheard of", 1, {}},
    };
    for (const auto& test : cases) {
        overlay->removeChildren();
        drop({{test.item, test.count}});
        EXPECT_EQ(names(), test.pieces) << test.item << " " << test.count;
    }
}

TEST_F(LootTest, OnlyWhatFallsInThisRoomIsShown)
{
    drop({{"currency", 5}}); // no room yet
    enter();
    // The room is loaded now, but it has no such object to drop from.
    drop({{"currency", 5}}, "elsewhere");
    // The player is elsewhere now, while the loot still names the bakery.
    room = "Vesk_Harbour";
    drop({{"currency", 5}});
    EXPECT_THAT(names(), IsEmpty());
    EXPECT_EQ(loot.getObject("currency"), nullptr);
}

TEST_F(LootTest, WhatComesWhileTheRoomIsMadeAnewFallsWhenItStands)
{
    enter();
    isStanding = false;
    drop({{"currency", 5}});
    EXPECT_THAT(names(), IsEmpty());
    isStanding = true;
    // The first round lets the waiting loot fall. The second shows that it isn't dropped again
    // when the room is loaded once more.
    for (int times = 0; times < 2; ++times) {
        enter();
        // The waiting loot needs a turn of the loop after the room has loaded.
        run(1);
        EXPECT_THAT(names(), ElementsAre("currency:5:false"));
    }
}

TEST_F(LootTest, APieceIsCollectedASecondAfterItsLanding)
{
    enter();
    drop({{"currency", 5}, {"axe", 1}});
    // Pieces are added in the order of the loot, so the axe is the last child.
    EXPECT_EQ(loot.getObject("axe"), overlay->children().back().get());
    // Landing takes no time here, so the second runs from the drop: nothing at 990 ms, both at
    // 1010 ms.
    run(990);
    EXPECT_THAT(picked, IsEmpty());
    run(20);
    EXPECT_THAT(picked, ElementsAre("currency5", "axe1"));
    // Each piece asks for two animations: the first is the same for both, the second depends on
    // whether it is a reward or an item for the inventory.
    EXPECT_THAT(animations, ElementsAre("LOSE_RECEIVE_ANIMATION", "REWARDS_COLLECT_ANIMATION", "LOSE_RECEIVE_ANIMATION",
                                        "INVENTORY_ITEM_ANIMATION"));
    enter();
    EXPECT_EQ(loot.getObject("axe"), nullptr);
}

TEST_F(LootTest, ATapCollectsOnce)
{
    enter();
    drop({{"axe", 1}});
    run(50);
    const rt::Rect area = overlay->children().front()->getBounds(stage.get());
    // The whole area of the piece takes the tap, not just the drawn part.
    const rt::Point finger{area.x + 3, area.y + 3}; // beside the picture itself
    stage->pointerDown(finger);
    stage->pointerUp(finger);
    EXPECT_THAT(picked, ElementsAre("axe1"));
    // Long enough for the one-second wait to run out, which must not collect the piece again.
    run(1500);
    EXPECT_EQ(picked.size(), 1u);
}

TEST_F(LootTest, TheTutorialsBowWaitsForAFinger)
{
    Core::userStorage()->userData().set("TUTORIAL_COMPLETE", false);
    enter();
    drop({{"bow", 1}, {"axe", 1}});
    // Five times the usual wait: the axe goes by itself, the bow stays until it is tapped.
    run(5000);
    EXPECT_THAT(picked, ElementsAre("axe1"));
    EXPECT_THAT(names(), ElementsAre("bow:1:false"));
}

TEST_F(LootTest, AWonBuildingWaitsInStorageEvenIfItsDropIsNotShown)
{
    // enter() is not called and the loot names another room and object, so no piece can fall. What
    // was won must be credited all the same.
    LootController controller(*this);
    controller.init();
    replies["inventory.php"] = rt::Json::array({element("interactions", "loot",
                                                        rt::Json::parse(R"({"objectId": "gone", "roomName": "Elsewhere",
            "lootList": [{"lootId": "mill", "lootCount": 1, "objectId": "L1"}, {"lootId": "axe", "lootCount": 2}]})"))})
                                   .dump();
    // The request just gives the server an occasion to answer; the loot rides on the reply to it.
    Core::inventory()->updateItemCountRequest("axe");
    run();
    EXPECT_EQ(count("axe"), 2);
    // A building is stored under the object id from the loot list; the axes go to the inventory
    // instead and not to this storage.
    EXPECT_EQ(Core::privateRoomItemsStorage()->removeItem("mill"), "L1");
    EXPECT_EQ(Core::privateRoomItemsStorage()->getItemCount("axe"), 0u);
}

TEST_F(LootTest, ACopyOnTheGpuStandsForAPieceUntilItIsCollected)
{
    // Declared first, so that it outlives the stage that draws with it.
    rt::OffscreenGl gl{64, 48};
    rt::GlStage3D stage3D{*runtime.loop};
    stage3D.requestContext3D();
    // The context arrives with a turn of the loop, not during the request.
    run(1);
    HardwareRoomDisplay::setInstance(std::make_unique<HWRD2>());
    HardwareRoomDisplay& renderer = *HardwareRoomDisplay::instance();
    renderer.setContex3D(*stage, *stage3D.context3D());
    const auto copies = [&] { return renderer.overlayItems(HardwareRoomDisplay::LAYER_LOOT)->size(); };

    enter();
    drop({{"currency", 5}});
    EXPECT_EQ(copies(), 1u);
    // The piece stays on the overlay but is hidden, or it would be drawn twice.
    EXPECT_FALSE(overlay->children().front()->visible());
    run(1010);
    EXPECT_EQ(copies(), 0u);

    // The reply is held back past the collection. When it arrives at last, it must not create a
    // copy for a piece that is gone, since no one would remove it.
    http->holding = true; // the picture comes after the piece has been collected
    drop({{"axe", 1}});
    run(1010);
    EXPECT_THAT(picked, ElementsAre("currency5", "axe1"));
    http->holding = false;
    http->release();
    run(50);
    EXPECT_EQ(copies(), 0u);

    drop({{"currency", 5}});
    // Taking the piece off the overlay is enough to remove its copy, even without a collection.
    overlay->removeChildren(); // the room is left
    EXPECT_EQ(copies(), 0u);
    // The context belongs to a local of this test, which is destroyed before the fixture's
    // destructor runs, so the renderer has to go first.
    HardwareRoomDisplay::setInstance(nullptr);
}

} // namespace
