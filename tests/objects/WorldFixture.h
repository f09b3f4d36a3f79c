/*
 * Puts a room from the world's data on a 1024 by 768 screen, with its files read from the packed
 * folder on disk. A test calls enter(), which has RoomEntry build the scene, takes over its tile
 * map, starts the object list on that map and then places each description that shownIn() lets
 * through. place() also works without a scene, once the object list has been given a tile map.
 */
#pragma once

#include "ObjectsFixture.h"

#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Components/RoomManagementComp/Entering/RoomEntry.h"
#include "game/Components/RoomManagementComp/Entering/RoomScene.h"
#include "game/Components/RoomManagementComp/Objects/DescribedObject.h"
#include "game/Components/RoomManagementComp/Objects/RoomObjects.h"
#include "game/Renderer/HWBackground.h"
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"
#include "runtime/files/Files.h"

using namespace game;

// As the build has packed the world.
inline const std::string PACKED = WORLD_FOLDER "/cdn/Resources/ASSETS1/";
inline const std::string SHARED = WORLD_FOLDER "/cdn/Resources/GOOGLE_DE_1.0.31/Shared/";

// An object in its first state.
class RoomThing : public DescribedObject {
public:
    using DescribedObject::DescribedObject;

protected:
    int visualStateIndex(const std::vector<std::string>& labels) const override { return labels.empty() ? -1 : 0; }
    bool objectUnderGloom() const override { return false; }
};

class WorldTest : public ObjectsTest {
protected:
    WorldTest() : ObjectsTest(1024, 768)
    {
        // An asset URL is the CDN prefix plus a path, so the packed folder put in place of the
        // prefix gives the file on disk. Other requests go on to ServerTest.
        http->answer = [this](const rt::HttpRequest& request) {
            const std::string cdn = downloads().getCDNUrl("");
            if (request.url.starts_with(cdn)) return rt::readTextFile(PACKED + request.url.substr(cdn.size()));
            return ServerTest::serve(request);
        };
    }
    void enter(RoomData& room)
    {
        entry = std::make_unique<RoomEntry>(
            JoinRoomRequest("p1", room.roomName()), room,
            RoomEntry::Handlers{[this](std::unique_ptr<RoomScene> built) { scene = std::move(built); },
                                [](const std::string& problem) { FAIL() << problem; }});
        run(50);
        // A failed assertion leaves only enter(), not the test that called it.
        ASSERT_NE(scene, nullptr);
        tileMap = scene->tileMap;
        objects.newRoom(tileMap, scene->objectsLayer);
        for (const auto& desc : shownIn(room)) place(desc);
        run(200);
    }
    // What can be seen from the start, but for the people.
    static std::vector<std::shared_ptr<DynamicPlacementObjectDesc>> shownIn(const RoomData& room)
    {
        std::vector<std::shared_ptr<DynamicPlacementObjectDesc>> shown;
        for (const auto& [id, desc] : room.objects()) {
            const auto& thing = dynamic_cast<const InteractiveObjectDesc&>(*desc);
            if (thing.alwaysVisible && !thing.isHiddenBuilding() && !thing.isCharacter()) shown.push_back(desc);
        }
        return shown;
    }
    void place(const std::shared_ptr<DynamicPlacementObjectDesc>& desc)
    {
        // The count keeps ids apart when one description is placed again: with an empty list, two
        // placings of "oven" become "oven#0" and "oven#1".
        const auto object = std::make_shared<RoomThing>(desc->id + "#" + std::to_string(objects.all().size()));
        objects.load(object, desc, nullptr);
        objects.add(object);
    }

    std::unique_ptr<RoomEntry> entry;
    std::unique_ptr<RoomScene> scene;
    std::shared_ptr<TileMap> tileMap;
    RoomObjects objects;
};
