/*
 * Opens the world map on a stage, taps it like a player and reads the labels of its clips and the
 * rooms it wants to travel to. MapTest is itself the IMap behind MapUI, so what the view reports
 * ends up in closed and travelled. open() and close() can alternate on one view. The dialogs
 * manager and the renderer are shared between tests, so the destructors take them down.
 * PhoneMapTest adds the hardware renderer and a frame loop, and needs pass() to move both on.
 */
#include "WorldFixture.h"

#include "game/Application/StringsTranslator.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Components/MapComp/Map.h"
#include "game/Components/MapComp/MapUI.h"
#include "game/Events/RequestEnterRoomEvent.h"
#include "game/Events/WindowOpenEvent.h"
#include "game/Renderer/HWConfiguration.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/utils/GlobalEvents.h"
#include "items/PlayerFixture.h"
#include "runtime/clips/ClipLibrary.h"
#include "runtime/display/Fonts.h"
#include "runtime/sound/MixerDevice.h"
#include "runtime/window/FrameLoop.h"
#include "runtime/window/Window.h"

using namespace game;
using testing::ElementsAre;

namespace {

// The world map over the world's own rooms and art.
class MapTest : public PlayerTest, public IMap {
protected:
    explicit MapTest(const char* device = "google", double width = 1024, double height = 768)
        : stage(std::make_shared<rt::Stage>(width, height))
    {
        for (const char* file : {"rooms/rooms.xml", "rooms/mapRooms.json"})
            shared[file] = *rt::readTextFile(std::string("world/content/") + file);
        http->answer = [this](const rt::HttpRequest& request) {
            const std::string cdn = downloads().getCDNUrl("");
            // Cuts off the network's prefix and looks for the rest among the packed files;
            // whatever isn't there goes to serve(). std::min keeps substr from throwing when an
            // address is shorter than the prefix.
            if (const auto file =
                    rt::readTextFile(PACKED + request.url.substr(std::min(cdn.size(), request.url.size()))))
                return file;
            return serve(request);
        };
        ConfigurationManager::setDevice(device);
        runtime.settings.set("screenWidth", std::to_string(width));
        runtime.settings.set("screenHeight", std::to_string(height));
        for (const auto& font : rt::findInstalledFonts("world/fonts.txt")) rt::embedFont(font.family, font.file);
        runtime.sound = std::make_shared<rt::MixerDevice>(clock, folder, rt::MixerDevice::Output::none);
        runtime.clips = std::make_shared<rt::ClipLibrary>(WORLD_FOLDER "/package/symbols");
        Symbols::init();
        StringsTranslator::init(*rt::readTextFile("world/package/strings.xml"));
        ModalDialogsManager::init(layer, Symbols::getSymbol("ModalDialogsBGSymbol"), width, height,
                                  ConfigurationManager::isIPhone());
        ModalDialogsManager::resize();
        stage->addChild(layer);
        login(R"({"XP": 150})"); // level 2
    }
    // The manager is static and was given this test's layer, so it is reset before the next test.
    ~MapTest() override { ModalDialogsManager::reset(); }

    void closeNavigationWindow() override { ++closed; }
    void navigateToRoom(const std::string& room) override { travelled.push_back(room); }
    std::shared_ptr<rt::Sprite> mc() const override { return view->mc(); }

    void open(const std::string& currentRoom)
    {
        // Made once and kept through close(), so a second open() shows whether the view has
        // cleaned up after itself.
        if (!view) view = std::make_unique<MapUI>(*this);
        ModalDialogsManager::addModalWindow(view->mc());
        view->activate({"Vesk_Bakery", "Vesk_Harbour", "Slnt_TrainStation"}, currentRoom);
        run(100);
    }
    void close()
    {
        view->deactivate();
        ModalDialogsManager::removeModalWindow(view->mc());
    }
    std::shared_ptr<rt::MovieClip> clip(const std::string& path) const { return view->mc()->find<rt::MovieClip>(path); }
    std::string look(const std::string& path) const { return clip(path)->currentLabel(); }
    void tap(const std::string& path)
    {
        // The bounds are taken in stage coordinates, so the middle is right however deep the clip
        // is nested. The pointer moves there before it is pressed, as a mouse would.
        const rt::Rect area = clip(path)->getBounds(stage.get());
        const rt::Point middle{area.x + area.width / 2, area.y + area.height / 2};
        stage->pointerMove(middle);
        stage->pointerDown(middle);
        stage->pointerUp(middle);
    }
    // Returns void because ASSERT_TRUE leaves the function without a value. The size is that of
    // the default stage; a larger one would be cut.
    void picture(const std::string& name) const
    {
        rt::BitmapData drawn(1024, 768);
        drawn.draw(*stage);
        ASSERT_TRUE(rt::replaceFile(WORLD_FOLDER "/../rooms/" + name + ".png", rt::encodePng(*drawn.image())));
    }

    std::shared_ptr<rt::Stage> stage;
    std::shared_ptr<rt::Sprite> layer = std::make_shared<rt::Sprite>();
    std::unique_ptr<MapUI> view;
    int closed = 0;
    std::vector<std::string> travelled;
};

const std::string ITEMS = "itemsContainer.itemInventory.item", DISTRICTS = "disrictContainer.";

TEST_F(MapTest, ShowsWhereThePlayerIsAndMayGo)
{
    open("Vesk_Bakery");
    // The items follow the list given to activate(): 0 is the room the player is in, 1 may be
    // entered and 2 may not. So of the three taps below only the one on 1 travels.
    EXPECT_EQ(look(ITEMS + "0"), "mouseOver");
    EXPECT_EQ(look(ITEMS + "1"), "mouseOut");
    EXPECT_EQ(look(ITEMS + "2"), "disabled"); // waits for a quest
    EXPECT_EQ(look(DISTRICTS + "Vesk"), "districtImage");
    EXPECT_EQ(look(DISTRICTS + "Slnt"), "lockedSeal");
    EXPECT_EQ(look(DISTRICTS + "Nrth"), "locked");
    EXPECT_TRUE(clip(DISTRICTS + "Vesk")->getChildByName("image")->visible());
    for (const char* item : {"0", "2", "1"}) tap(ITEMS + item);
    EXPECT_THAT(travelled, ElementsAre("Vesk_Harbour"));
    tap("closeBtn");
    EXPECT_EQ(closed, 1);
    picture("Map");
}

TEST_F(MapTest, ADistrictShowsItsPictureUnderThePointer)
{
    // From this room Vesk isn't marked as the player's district, so it starts without its picture
    // and the pointer alone brings it up.
    open("Private");
    const auto district = clip(DISTRICTS + "Vesk");
    const int drawings = district->numChildren();
    EXPECT_FALSE(district->getChildByName("image")->visible());
    const rt::Rect area = district->getBounds(stage.get());
    stage->pointerMove({area.x + area.width / 2, area.y + area.height / 2});
    EXPECT_EQ(look(DISTRICTS + "Vesk"), "districtImage");
    EXPECT_TRUE(district->getChildByName("image")->visible());
    stage->pointerMove({2, 2});
    EXPECT_EQ(look(DISTRICTS + "Vesk"), "unlocked");
    close();
    EXPECT_EQ(district->numChildren(), drawings - 1); // its own drawing stays
    open("Private");
    EXPECT_EQ(district->numChildren(), drawings);
}

TEST_F(MapTest, ChoosingARoomClosesTheMapAndAsksForTheRoom)
{
    Map map;
    std::vector<std::string> asked;
    GlobalEvents::listen(RequestEnterRoomEvent::REQUEST_ENTER_ROOM, &owner, [&](rt::Event& event) {
        asked.push_back(dynamic_cast<RequestEnterRoomEvent&>(event).room()->roomName());
    });
    GlobalEvents::dispatchEvent(WindowOpenEvent(WindowOpenEvent::ON_NAVIGATION_WINDOW_OPEN));
    EXPECT_TRUE(ModalDialogsManager::isModalActive());
    // An unknown room closes the map but sends no request, so asked holds only the harbour at the
    // end.
    map.navigateToRoom("nowhere");
    EXPECT_FALSE(ModalDialogsManager::isModalActive());
    GlobalEvents::dispatchEvent(WindowOpenEvent(WindowOpenEvent::ON_NAVIGATION_WINDOW_OPEN));
    map.navigateToRoom("Vesk_Harbour");
    EXPECT_THAT(asked, ElementsAre("Vesk_Harbour"));
}

// Where the map fills the screen, and the list on its left is drawn by the renderer.
class PhoneMapTest : public MapTest {
protected:
    PhoneMapTest() : MapTest("iphone5", 1136, 640)
    {
        runtime.stage = stage;
        frames = std::make_unique<rt::FrameLoop>(runtime, rt::makeOffscreenWindow(1136, 640));
        runtime.stage3D->requestContext3D();
        // Lets the request for the context be answered; context3D() is dereferenced just below.
        run();
        HardwareRoomDisplay::setInstance(std::make_unique<HWRD2>());
        HardwareRoomDisplay::instance()->setContex3D(*stage, *runtime.stage3D->context3D());
        HWConfiguration::setResolution(1136, 640);
    }
    ~PhoneMapTest() override
    {
        // The view is a member of the base class and would otherwise be destroyed after the
        // renderer that draws its list.
        view.reset();
        HardwareRoomDisplay::setInstance(nullptr);
    }
    void pass(int count)
    {
        // In each turn the loop runs, the enterFrame listeners act, the renderer draws, and then
        // the frame loop runs its own frame.
        while (count-- > 0) {
            run(16);
            GlobalEvents::dispatch("enterFrame");
            HardwareRoomDisplay::instance()->render();
            frames->runFrame();
        }
    }
    std::unique_ptr<rt::FrameLoop> frames;
};

TEST_F(PhoneMapTest, TheListIsTappedWhereItIsSeen)
{
    open("Vesk_Bakery");
    pass(60);
    ASSERT_TRUE(rt::replaceFile(WORLD_FOLDER "/../rooms/MapOnPhone.png", rt::encodePng(frames->screenshot())));
    // Two taps but one journey: one of them has to hit the harbour where the screen shows it, and
    // the other must lead nowhere.
    for (const double y : {70.0, 200.0}) {
        stage->pointerMove({150, y});
        stage->pointerDown({150, y});
        stage->pointerUp({150, y});
        pass(2);
    }
    EXPECT_THAT(travelled, ElementsAre("Vesk_Harbour"));
    close();
    pass(2);
}

} // namespace
