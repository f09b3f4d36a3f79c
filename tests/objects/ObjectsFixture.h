/*
 * Gives tests of room objects a small world: a content network with made-up answers, an off-screen
 * renderer and a Thing whose addresses are easy to foresee. A test serves a clip and its pictures
 * under the ends of their addresses, starts a load with thing(), and lets it go on with run() or,
 * while requests are held, with fetched(). Then completed, asked(), textures() and shownAt() tell
 * what came of it. The renderer is a single shared instance that the fixture sets and removes.
 */
#pragma once

#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/Renderer/HWRD2.h"
#include "game/Renderer/RenderObjectsRefCounter.h"
#include "game/Renderer/TileBasedRoomDisplay/DynamicPlacementObject.h"
#include "link/ServerFixture.h"
#include "runtime/data/Xml.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/Stage.h"
#include "runtime/gpu/GlStage3D.h"
#include "runtime/gpu/OffscreenGl.h"

// A room object whose art lies at short addresses; the number of its visual state is part of them.
class Thing : public game::DynamicPlacementObject {
public:
    explicit Thing(std::string art) : DynamicPlacementObject("thing"), art(std::move(art)) {}
    std::string art;
    int state = 0;
    using DynamicPlacementObject::mIsHighlighted;
    using DynamicPlacementObject::mIsInQueue;
    using DynamicPlacementObject::mIsUnderGloom;
    using DynamicPlacementObject::mVisualScaleX;

protected:
    std::string getMetadataInSwfURL() const override { return "http://cdn/assets/" + art + "_e.svg"; }
    std::string getBitmapAssetURL(const rt::MovieClip&) const override { return picture(".atf"); }
    std::string getBitmapCollisionURL(const rt::MovieClip&) const override { return picture(".gif"); }
    // Free of the state, so one shadow serves every state, while picture() goes from tree.0.atf to
    // tree.1.atf.
    std::string getBitmapShadowURL() const override { return "http://cdn/assets/" + art + ".shadow.atf"; }
    std::string getAnimationAssetURL() const override { return "http://cdn/assets/" + art + ".amf"; }
    bool objectUnderGloom() const override { return false; }

private:
    std::string picture(const std::string& ending) const
    {
        return "http://cdn/assets/" + art + "." + std::to_string(state) + ending;
    }
};

// The backend with a renderer off screen, and a content network that answers when it is told to.
class ObjectsTest : public ServerTest {
protected:
    struct Renderer : game::HWRD2 {
        bool inPrivateRoom() const override { return false; }
    };

    explicit ObjectsTest(int width = 64, int height = 64)
        : gl(width, height), stage(std::make_shared<rt::Stage>(width, height))
    {
        game::ConfigurationManager::setDevice("google");
        start();
        stage3D.requestContext3D();
        // The context is there only once the loop has run, and the renderer is given it by
        // reference below.
        run();
        game::HardwareRoomDisplay::setInstance(std::make_unique<Renderer>());
        renderer().setContex3D(*stage, *stage3D.context3D());
        renderer().setBackgroundFromBitmap(rt::Image(1, 1), {0, 0}, 1);
    }
    // The body runs before the members are destroyed, so the renderer goes while the stage and the
    // context still exist.
    ~ObjectsTest() override { game::HardwareRoomDisplay::setInstance(nullptr); }

    game::HardwareRoomDisplay& renderer() { return *game::HardwareRoomDisplay::instance(); }
    static int textures() { return game::HardwareRoomDisplay::stats.total(game::HWStatistics::TYPE_TEX).objects; }

    // One tile, and whatever else the clip has.
    void serveClip(const std::string& art, const std::string& more = "",
                   const std::string& markers = R"svg(<g id="t" transform="translate(0 0)"/>)svg")
    {
        const std::string text =
            R"svg(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9"><g id="mainSymbol"><g id="footprint">)svg" +
            markers + "</g>" + more + "</g></svg>";
        http->bodies[art + "_e.svg"] = std::make_shared<const rt::Bytes>(rt::toBytes(text));
    }
    void serve(const std::string& end, rt::Bytes bytes)
    {
        http->bodies[end] = std::make_shared<const rt::Bytes>(std::move(bytes));
    }
    void servePicture(const std::string& name, std::uint32_t rgb = 0x808080, int width = 4, int height = 4)
    {
        // The texture is 8 x 8 pixels whatever the sizes; width and height go only into the .gif,
        // from which a pictured object takes its size. That one holds PNG data despite its ending.
        serve(name + ".atf", texture(rgb, 3));
        serve(name + ".gif", rt::encodePng(rt::Image(width, height)));
    }
    // A plain texture container with sides of 2^`side` pixels.
    static rt::Bytes texture(std::uint32_t rgb, int side)
    {
        // Ten bytes of header, then four for each pixel: side 3 gives 8 * 8 = 64 pixels and 10 +
        // 256 = 266 bytes.
        rt::Bytes bytes{'A', 'T', 'F', 0, 0, 0, 0, std::uint8_t(side), std::uint8_t(side), 1};
        // The product binds tighter than the shift, so side 3 means 1 << 6 = 64 turns. A pixel is
        // red, green, blue and, for the shift of -1, a full alpha.
        for (int i = 0; i < 1 << 2 * side; ++i)
            for (const int shift : {16, 8, 0, -1}) bytes.push_back(shift < 0 ? 255 : std::uint8_t(rgb >> shift));
        return bytes;
    }

    std::shared_ptr<Thing> thing(const std::string& art, const std::string& dir = "e")
    {
        auto made = std::make_shared<Thing>(art);
        // This only starts the load; the callback comes during run() or fetched(). It holds a
        // pointer to the fixture, so a Thing must not outlive the test.
        made->init(std::make_shared<game::DynamicPlacementObjectDesc>("room", "thing", dir, art, 0, 0),
                   [this](game::DynamicPlacementObject&) { ++completed; });
        return made;
    }
    // Lets everything through whose address says so, retries too.
    void fetched(std::string_view partOfUrl)
    {
        // Several rounds, since an answer can lead to a further request whose address matches too.
        for (int i = 0; i < 20; ++i) {
            http->release(partOfUrl);
            run(2);
        }
    }
    bool asked(const std::string& end) const
    {
        return std::ranges::any_of(http->urls(), [&](const std::string& url) { return url.ends_with(end); });
    }
    // What the frame shows at a pixel, 0xRRGGBB.
    std::uint32_t shownAt(int x, int y)
    {
        renderer().render();
        return rt::BitmapData(renderer().context3D()->readPresented()).getPixel(x, y);
    }

    int completed = 0; // objects that have said so
    rt::OffscreenGl gl;
    rt::GlStage3D stage3D{*runtime.loop};
    std::shared_ptr<rt::Stage> stage;
};
