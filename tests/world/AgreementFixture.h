/*
 * Runs the game's managers against the real server rules inside one process, over the same content
 * and the same clock. Requests to the server's address are answered by a direct call, and the
 * others are served by the base fixture. A test gives both sides the same items, acts through the
 * game's managers, lets time pass with run(), and then compares the counts. The constructor
 * registers the player anna, on whom the helpers work.
 */
#pragma once

#include "game/Backend/Authentication/AuthenticationManager.h"
#include "game/Backend/Interactions/InteractionsManager.h"
#include "game/Backend/Inventory/InventoryManager.h"
#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/Backend/Rooms/RoomsManager.h"
#include "game/Game.h"
#include "link/ServerFixture.h"

using game::Core;

// The game's managers and the server's rules play the real world together.
class AgreementTest : public ServerTest {
protected:
    AgreementTest()
    {
        for (const std::string& name : rt::listFiles("world/content", true)) {
            const auto bytes = rt::readFile(rt::Path("world/content") / name);
            shared[name] = std::string(rt::asText(*bytes));
        }
        // The server reads the test's clock, so run() moves the time on both sides together.
        server =
            std::make_unique<server::Game>(folder / "server", server::World(shared), 1, [this] { return clock.utc(); });
        // Has to be in place before start() and the registration below, whose requests are
        // answered through it.
        http->answer = [this](const rt::HttpRequest& request) -> std::optional<std::string> {
            const std::string url = FakeHttp::withoutNumber(request.url);
            const std::string place = "http://server/Code/";
            return url.starts_with(place) ? askServer(url.substr(place.size()), request.body) : serve(request);
        };
        start();
        Core::authentication()->requestRegisterUser("anna", "secret", "a@b.c");
        run(500);
        game::BaseDispatcher::playAllQueuedEvents();
    }
    ~AgreementTest() override
    {
        // The game stops first, because its requests are answered by the server that goes away
        // next.
        stop();
        server.reset();
    }

    std::string askServer(const std::string& script, const std::string& form)
    {
        ::server::Request request{"POST", "/Code/" + script, "server", ::server::Parameters::parse(form, true), {}};
        // The commands are taken from the script and its parameters before the server answers, as
        // it works from them.
        request.commands = ::server::combinedCommands({script, request.parameters});
        return server->answer(request);
    }
    template <class Change>
    void change(Change change)
    {
        server->changePlayer("anna", change);
    }

    // On both sides.
    void give(const std::string& item, int count)
    {
        // Sets the count and does not add to it, so a second call for the same item replaces the
        // first.
        change([&](::server::Player& player) { player.items[item] = count; });
        Core::inventory()->setItemCount(item, count, false);
    }
    void expectEqualCounts(const std::string& after)
    {
        // Gives requests still under way the time to be answered before the counts are compared.
        run(200);
        change([&](::server::Player& player) {
            // Goes through what the server holds, so an item known only to the game is not
            // compared.
            for (const auto& [item, count] : player.items)
                EXPECT_EQ(Core::inventory()->getItemCount(item), static_cast<unsigned>(count)) << item << " " << after;
        });
        ASSERT_THAT(errors, testing::IsEmpty()) << after;
    }
    void playThrough(const game::InteractiveObjectDesc& object)
    {
        for (int step = 0; step < object.steps; ++step) {
            // Filled up again before each step, so no step fails for lack of items. An item that
            // is both a cost and a condition ends at 5, the later value.
            for (const auto& cost : object.costs) give(cost.itemId(), 20);
            for (const auto& needed : object.activityConditions) give(needed.itemId(), 5);
            EXPECT_TRUE(Core::interactions()->interacteWithObject(object.roomName, object.id, step, ""));
            expectEqualCounts("after step " + std::to_string(step) + " on " + object.roomName + "/" + object.id);
        }
    }
    void openEverything()
    {
        const server::World world(shared);
        change([&](::server::Player& player) {
            player.items["XP"] = 10'000;
            // Quests are completed on the server only, while XP is set on both sides.
            for (const auto& [id, quest] : world.quests) player.quests[id].complete = true;
        });
        Core::inventory()->setItemCount("XP", 10'000);
        run(500); // the game tells of each level
    }
    void enter(const std::string& room)
    {
        Core::rooms()->requestAllRoomData("anna", room);
        run(200);
    }

    std::unique_ptr<::server::Game> server;
};
