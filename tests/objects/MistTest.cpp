/*
 * Builds the mist of a cell for three devices and checks that it covers six tiles in width and
 * half of that in height.
 */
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
        // Set before the mist is built and the tile is measured, so both sizes belong to the same
        // device. With a tile 84 wide, the mist would have to be at least 504 and less than 509.04
        // wide.
        ConfigurationManager::setDevice(device);
        const GloomCellMist mist({true, true, false, false});
        const double width = 6 * ConfigurationManager::TILE_WIDTH(), height = width / 2;
        // A hair more, so that no line shows between neighbours.
        EXPECT_TRUE(mist.width() >= width && mist.width() < width * 1.01) << device << ": " << mist.width();
        EXPECT_TRUE(mist.height() >= height && mist.height() < height * 1.01) << device << ": " << mist.height();
    }
}
