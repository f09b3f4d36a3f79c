#pragma once

#include "ObjectsFixture.h"

#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Components/RoomManagementComp/Entering/RoomEntry.h"
#include "game/Components/RoomManagementComp/Entering/RoomScene.h"
#include "game/Renderer/HWBackground.h"
#include "game/Renderer/TileBasedRoomDisplay/TileBasedRoomDisplay.h"
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"
#include "game/utils/URLTranslator.h"
#include "runtime/files/Files.h"

using namespace game;

// As the build has packed the world.
inline const std::string PACKED = WORLD_FOLDER "/cdn/Resources/ASSETS1/";
inline const std::string SHARED = WORLD_FOLDER "/cdn/Resources/GOOGLE_DE_1.0.31/Shared/";

// An object in its first state, found where the game looks for it.
class RoomThing : public DynamicPlacementObject {
public:
    explicit RoomThing(const std::string& id) : DynamicPlacementObject(id) {}

protected:
    using Bitmap = URLTranslator::ObjectBitmap;
    std::string getMetadataInSwfURL() const override
    {
        return url(URLTranslator::getObjectURL(mDescription->roomName, mDescription->visualType, mDescription->dir));
    }
    std::string getBitmapAssetURL(const rt::MovieClip&) const override { return picture(Bitmap::picture); }
    std::string getBitmapCollisionURL(const rt::MovieClip&) const override { return picture(Bitmap::collision); }
    std::string getAnimationAssetURL() const override
    {
        return rt::replaceAll(picture(Bitmap::picture), ".atf", ".amf");
    }
    bool objectUnderGloom() const override { return false; }

private:
    static std::string url(const std::string& path) { return DownloadManager::instance()->getCDNUrl(path); }
    std::string picture(Bitmap kind) const
    {
        return url(URLTranslator::getObjectBitmapAssetURL(mDescription->roomName, mDescription->visualType,
                                                          mDescription->dir, mNumOfLabels > 0 ? 0 : -1, kind));
    }
};

class WorldTest : public ObjectsTest {
protected:
    WorldTest() : ObjectsTest(1024, 768)
    {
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
        ASSERT_NE(scene, nullptr);
        tileMap = scene->tileMap;
        for (const auto& desc : shownIn(room)) place(desc);
        run(200);
    }
    static std::vector<std::shared_ptr<DynamicPlacementObjectDesc>> shownIn(const RoomData& room)
    {
        std::vector<std::shared_ptr<DynamicPlacementObjectDesc>> shown;
        for (const auto& [id, desc] : room.objects()) {
            const auto& thing = dynamic_cast<const InteractiveObjectDesc&>(*desc);
            const bool character = desc->visualType.find(InteractiveObjectDesc::NPC_MARK) != std::string::npos;
            if (thing.alwaysVisible && thing.type != InteractiveObjectDesc::TYPE_MINING && !character)
                shown.push_back(desc);
        }
        return shown;
    }
    void place(const std::shared_ptr<DynamicPlacementObjectDesc>& desc)
    {
        const auto object = std::make_shared<RoomThing>(desc->id);
        object->setTilePoint({double(desc->x), double(desc->y)});
        const rt::Point point = tileMap->tileToWorldPoint(desc->x, desc->y);
        object->setPosition(point.x, point.y);
        object->init(desc, nullptr);
        objects.push_back(object);
    }

    std::unique_ptr<RoomEntry> entry;
    std::unique_ptr<RoomScene> scene;
    std::shared_ptr<TileMap> tileMap;
    TileBasedRoomDisplay::Objects objects;
};
