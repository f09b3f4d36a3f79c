/*
 * Checks which files are fetched ahead as rooms are entered and left. The constructor publishes
 * the rooms and their order, starts the backend, logs in, and from then on answers each clip with
 * a text that is none. fetchedAfter() dispatches one room event, lets time pass and reads the
 * names of rooms out of the addresses asked for. The downloader keeps its state between these
 * calls, so the order of the steps in a test matters.
 */
#include "ServerFixture.h"

#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/Backend/Rooms/RoomsManager.h"
#include "game/Vantrel/Data/Configuration.h"
#include "game/utils/GlobalEvents.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class RoomDownloaderTest : public ServerTest {
protected:
    // One plain object, whose clip is named by type and direction, tree_e, and one character,
    // whose clothes are listed in npcs.json.
    static constexpr const char* OBJECTS = R"(<interactiveObjects>
        <object id="tree" visualType="tree" dir="e" x="1" y="1"/>
        <object id="Ruben" visualType="@NPC@Ruben" dir="e" x="2" y="1"/></interactiveObjects>)";

    RoomDownloaderTest()
    {
        std::string rooms;
        // Private is a room like the others but is left out of roomsOrder.json, so no room comes
        // next after it. Only F has objects.
        for (const char* name : {"A", "B", "C", "D", "E", "F", "Private"})
            rooms += std::string("<room name=\"") + name + "\" width=\"9\" length=\"9\">" +
                     (std::string(name) == "F" ? OBJECTS : "") + "</room>";
        // These files must be in `shared` before start(), which fetches them as one zip.
        shared["rooms/rooms.xml"] = "<root>" + rooms + "</root>";
        shared["rooms/roomsOrder.json"] = R"({"RoomsOrder":["A","B","C","D","E","F"]})";
        shared["npcs.json"] =
            R"({"Ruben":{"gender":"male","male":{"itemList":[{"itemId":"Blue","itemType":"Shirt"}]}}})";
        start();
        replies["test.php"] = rt::Json::array({element("authentication", "login", rt::Json::object())}).dump();
        PHPLayer::fetchUrl({"test.php", {}, "http://server/Code"});
        run(500);
        // A copy, taken before `answer` is replaced. Reading http->answer inside the new function
        // would make it call itself.
        const auto serving = http->answer;
        http->answer = [serving](const rt::HttpRequest& request) {
            return request.url.ends_with(".svg") ? "no clip" : serving(request);
        };
    }
    // The rooms whose clips were asked for since the last time.
    std::vector<std::string> fetchedAfter(const char* event, const std::string& room)
    {
        GlobalEvents::dispatchEvent(RoomEvent(event, Core::rooms()->getRoomData(room)));
        run(200);
        std::vector<std::string> rooms;
        const std::string start = "http://cdn/assets/Rooms/", end = ".svg";
        for (const std::string& url : http->urls())
            if (url.starts_with(start) && url.ends_with(end))
                rooms.push_back(url.substr(start.size(), url.size() - start.size() - end.size()));
        // Leaves the next call with its own requests only.
        http->requests.clear();
        return rooms;
    }
};

TEST_F(RoomDownloaderTest, FetchesTheRoomsThatComeNext)
{
    EXPECT_THAT(fetchedAfter(RoomEvent::ROOM_LOADED, "Private"), IsEmpty());
    // Three rooms ahead and no more: F is the fourth after B.
    EXPECT_THAT(fetchedAfter(RoomEvent::ROOM_LOADED, "B"), ElementsAre("C", "D", "E"));
    EXPECT_THAT(fetchedAfter(RoomEvent::ROOM_LOADED, "A"), IsEmpty()) << "all that follow B are here";
    // E and F come after D, and E was already fetched for B, so F alone is left.
    EXPECT_THAT(fetchedAfter(RoomEvent::ROOM_LOADED, "D"), ElementsAre("F"));
}

TEST_F(RoomDownloaderTest, FetchesTheFilesThatObjectsAndTheirClothesAreDrawnFrom)
{
    // Describes the shirt's one part, Body, and the character type M. Together with the item from
    // npcs.json they make the expected name Shirt_M_Blue_Body.
    Configuration::getInstance().parse(R"({"Settings":{"CharacterTypes":["M"],"DefaultItems":{}},
        "Items":{"Shirt":{"Body":{"meshType":"bitmapMesh","SupportedCompositeItems":[]}}}})",
                                       "config.js");
    // Replaces the constructor's answer. The tree needs a real clip with an image inside
    // mainSymbol, as its bitmap files are expected below; the rest may be rubbish.
    http->answer = [](const rt::HttpRequest& request) {
        return request.url.ends_with("tree_e.svg")
                   ? std::optional<std::string>(R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9">
                         <g id="mainSymbol"><g id="image"/></g></svg>)")
                   : "x";
    };
    // E is the room before F, so the files of F's objects are fetched without F being entered.
    GlobalEvents::dispatchEvent(RoomEvent(RoomEvent::ROOM_LOADED, Core::rooms()->getRoomData("E")));
    run(200);
    EXPECT_THAT(http->urls(), testing::IsSupersetOf({"http://cdn/assets/Items/Room/F/tree_e_etc.atf.zip",
                                                     "http://cdn/assets/Items/Room/F/tree_e.gif",
                                                     "http://cdn/assets/Vantrel/CORE/Shirt_M_Blue_Body_etc.amf.zip"}));
}

TEST_F(RoomDownloaderTest, PausesWhileARoomIsLeft)
{
    http->holding = true;
    EXPECT_THAT(fetchedAfter(RoomEvent::ROOM_LOADED, "B"), IsEmpty()); // the background comes first
    http->holding = false;
    // This only posts the answers. They are delivered by the run() within the next call, when
    // LEAVE_ROOM has already been dispatched, so the background arrives while the room is being
    // left.
    http->release();
    EXPECT_THAT(fetchedAfter(RoomEvent::LEAVE_ROOM, "B"), IsEmpty());
    // These are the rooms that follow B: leaving put them off without dropping them, and the next
    // loaded room sets them going.
    EXPECT_THAT(fetchedAfter(RoomEvent::ROOM_LOADED, "A"), ElementsAre("C", "D", "E"));
}

} // namespace
