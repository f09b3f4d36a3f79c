#include "ServerFixture.h"

#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/Backend/Rooms/RoomsManager.h"
#include "game/utils/GlobalEvents.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class RoomDownloaderTest : public ServerTest {
protected:
    RoomDownloaderTest()
    {
        std::string rooms;
        for (const char* name : {"A", "B", "C", "D", "E", "F", "Private"})
            rooms += std::string("<room name=\"") + name + "\" width=\"9\" length=\"9\"/>";
        shared["rooms/rooms.xml"] = "<root>" + rooms + "</root>";
        shared["rooms/roomsOrder.json"] = R"({"RoomsOrder":["A","B","C","D","E","F"]})";
        start();
        replies["test.php"] = rt::Json::array({element("authentication", "login", rt::Json::object())}).dump();
        PHPLayer::fetchUrl({"test.php", {}, "http://server/Code"});
        run(500);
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
        http->requests.clear();
        return rooms;
    }
};

TEST_F(RoomDownloaderTest, FetchesTheRoomsThatComeNext)
{
    EXPECT_THAT(fetchedAfter(RoomEvent::ROOM_LOADED, "Private"), IsEmpty());
    EXPECT_THAT(fetchedAfter(RoomEvent::ROOM_LOADED, "B"), ElementsAre("C", "D", "E"));
    EXPECT_THAT(fetchedAfter(RoomEvent::ROOM_LOADED, "A"), IsEmpty()) << "all that follow B are here";
    EXPECT_THAT(fetchedAfter(RoomEvent::ROOM_LOADED, "D"), ElementsAre("F"));
}

TEST_F(RoomDownloaderTest, PausesWhileARoomIsLeft)
{
    http->holding = true;
    EXPECT_THAT(fetchedAfter(RoomEvent::ROOM_LOADED, "B"), IsEmpty()); // the background comes first
    http->holding = false;
    http->release();
    EXPECT_THAT(fetchedAfter(RoomEvent::LEAVE_ROOM, "B"), IsEmpty());
    EXPECT_THAT(fetchedAfter(RoomEvent::ROOM_LOADED, "A"), ElementsAre("C", "D", "E"));
}

} // namespace
