#include "game/Components/RoomManagementComp/Fog/GloomCellMist.h"
#include "objects/ObjectsFixture.h"
#include "runtime/clips/ClipLibrary.h"

using namespace game;

class MistTest : public ObjectsTest {
protected:
    MistTest() { runtime.clips = std::make_shared<rt::ClipLibrary>(WORLD_FOLDER "/package/symbols"); }
};

TEST_F(MistTest, CoversItsCellOnEveryDevice)
{
    for (const char* device : {"google", "googleHD", "googlephone"}) {
        ConfigurationManager::setDevice(device);
        const GloomCellMist mist({true, true, false, false});
        EXPECT_EQ(mist.width(), 6 * ConfigurationManager::TILE_WIDTH()) << device;
        EXPECT_EQ(mist.height(), 3 * ConfigurationManager::TILE_WIDTH()) << device;
    }
}
