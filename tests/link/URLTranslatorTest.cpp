/*
 * Checks the paths made for each kind of device, the choice among external links, and the
 * arithmetic of Vector2D. The paths depend on global state: the device, the system named in the
 * settings and the quality of objects. The loop therefore sets the device and system before it
 * asks for each path, and the fixture clears the quality afterwards.
 */
#include "ServerFixture.h"

#include "game/utils/EnableFeatures.h"
#include "game/utils/URLTranslator.h"
#include "game/utils/Vector2D.h"

using namespace game;

namespace {

class URLTranslatorTest : public ServerTest {
protected:
    // ObjectsQuality is static and would otherwise change the paths in later tests.
    ~URLTranslatorTest() override { EnableFeatures::ObjectsQuality.clear(); }
};

TEST_F(URLTranslatorTest, PathsSuitTheDevice)
{
    using URL = URLTranslator;
    // The same kind of file differs by system: "_etc" on Linux, "_debug" on Windows and nothing on
    // iOS. In Private the tree faces e even though s is asked for.
    const struct {
        const char* device;
        const char* os;
        // A function, not a finished text: the path has to be made in the loop, after the device
        // and system are set.
        std::string (*path)();
        const char* expected;
    } cases[] = {
        {"googleHD", "Linux", [] { return URL::getRoomBackgroundURL_atf("Vesk_Bakery"); },
         "Rooms/Vesk_Bakery_etc.HD.atf"},
        {"googleHD", "Linux", [] { return URL::getRoomForegroundURL_atf("Vesk_Bakery"); },
         "Rooms/Vesk_Bakery.FG_etc.HD.atf"},
        {"google", "Windows 10", [] { return URL::getRoomForegroundURL_atf("Vesk_Bakery"); },
         "Rooms/Vesk_Bakery.FG_debug.atf"},
        {"ipad", "iOS", [] { return URL::getRoomBackgroundURL_atf("a"); }, "Rooms/a.atf"},
        {"google", "Linux", [] { return URL::getObjectURL("Private", "tree", "s"); }, "Items/Room/Private/tree_e.svg"},
        {"google", "Linux", [] { return URL::getObjectURL("Vesk_Bakery", "tree", "s"); },
         "Items/Room/Vesk_Bakery/tree_s.svg"},
        {"google", "Linux", [] { return URL::getObjectBitmapAssetURL("r", "v", "e", 2, URL::ObjectBitmap::shadow); },
         "Items/Room/r/v_e.2.shadow_etc.low.atf"},
        {"google", "Linux", [] { return URL::getObjectBitmapAssetURL("r", "v", "e", 2, URL::ObjectBitmap::collision); },
         "Items/Room/r/v_e.2.gif"},
        {"iphone5", "iOS", [] { return URL::getChapterImagesURL("c"); }, "Icons/Chapters/c.phone.svg"},
        {"iphone5", "iOS", [] { return URL::getNarratorDialogURL("n"); }, "Narrators/n.HD.svg"},
        {"iphone5", "iOS", [] { return URL::getPrivateRoomBuildingURL("b"); }, "Items/Room/Store/b_e.thumbnail.HD.png"},
        {"ipod4", "iOS", [] { return URL::getRoomBackgroundURL_image("r"); }, "Rooms/r.LD.jpg"},
    };
    // Appears as ".low" in the shadow's path only; the collision image has no such variant.
    EnableFeatures::ObjectsQuality = "low";
    for (const auto& test : cases) {
        ConfigurationManager::setDevice(test.device);
        runtime.settings.set("os", test.os);
        EXPECT_EQ(test.path(), test.expected) << test.device;
    }
}

TEST_F(URLTranslatorTest, ExternalLinksPreferTheStoreOfTheDevice)
{
    shared["externalUrls.json"] = R"({"googlea":"1","a":"2","b":"3","iTunesb":"4","iTunesc":"{server}/c"})";
    start();
    // The device is googleHD. For "a" the entry googlea wins over the plain one; "b" has no google
    // entry, so the plain one wins over iTunesb; "c" exists only as iTunesc, which is better than
    // nothing, and gets its {server} filled in. An unknown name gives an empty text.
    EXPECT_EQ(URLTranslator::getExteralUrsl("a"), "1");
    EXPECT_EQ(URLTranslator::getExteralUrsl("b"), "3");
    EXPECT_EQ(URLTranslator::getExteralUrsl("c"), "http://127.0.0.1:8080/c");
    EXPECT_EQ(URLTranslator::getExteralUrsl("d"), "");
}

TEST(Vector2DTest, InPlaceAndNewResults)
{
    Vector2D v{3, 4};
    // 3/5 and 4/5. The length is still 5 afterwards, so unit() leaves v alone.
    EXPECT_TRUE(v.unit().nearEquals({0.6, 0.8}, 1e-12));
    EXPECT_EQ(v.length(), 5);
    EXPECT_TRUE(v.rotate(std::acos(-1) / 2).nearEquals(v.perpendicular(), 1e-12));
    // The number is the share of the first point: 0.25 * 2 + 0.75 * 0 = 0.5.
    EXPECT_TRUE(Vector2D::interpolate({2, 2}, {0, 0}, 0.25).equals({0.5, 0.5}));
    // These two change v itself and can be chained: (3, 4) becomes (4, 5), then (2, 2.5).
    v.incrementBy({1, 1}).divideBy(2);
    EXPECT_EQ(v.toString(), "(x=2, y=2.5)");
    // Zero divided by a length of zero: the result is NaN, not an exception.
    EXPECT_TRUE(std::isnan(Vector2D::ZERO.unit().x));
}

} // namespace
