/*
 * Checks that controls keep their look and behaviour when the renderer shows them as copies. The
 * tests build small SVG clips, wrap them in a time bar, a button or a list entry, and then look at
 * the overlay items, the drawn pixels or what the click handlers recorded. The time bar moves on
 * when its test advances the clock and then runs the loop.
 */
#include "renderer/RendererFixture.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Renderer/HWButton.h"
#include "game/Renderer/HWConfiguration.h"
#include "game/Renderer/HWToolTip.h"
#include "game/UIUtilities/HWItemContainer.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/UIUtilities/TimeProgressBar.h"
#include "runtime/clips/ClipLibrary.h"
#include "runtime/display/InputEvents.h"

using namespace game;

// Controls whose picture the GPU draws.
class OnGpuTest : public RendererTest {
protected:
    static std::shared_ptr<rt::MovieClip> clip(const std::string& content, const std::string& attributes)
    {
        const std::string svg =
            "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 9 9' " + attributes + ">" + content + "</svg>";
        return std::make_shared<rt::MovieClip>(rt::ClipLibrary("").parse(rt::asBytes(svg), "test.svg"));
    }
    std::size_t copiesOverRoom() { return renderer().overlayItems(HardwareRoomDisplay::LAYER_MAX)->size(); }
};

TEST_F(OnGpuTest, aTimeBarOverTheRoomHasOneCopyWhileItRuns)
{
    ConfigurationManager::setDevice("google");
    const auto asset = clip("<rect x='-10' y='-8' width='20' height='8' fill='#00ff00'/>", "data-frames='10'");
    const auto wait = [&](double ms) {
        clock.advance(ms);
        runtime.loop->runDue();
    };
    renderer().setBackgroundFromBitmap(*bitmap(WIDTH, HEIGHT, 0x0000ff), {0, 0}, 1);
    TimeProgressBar bar(asset, nullptr, 0, true);
    bar.setPosition({5, 6});
    bar.activate(1);
    // The clip itself is hidden while a copy stands in for it; otherwise the bar would show twice.
    EXPECT_FALSE(asset->visible());
    // Several ticks pass, so a bar that added a copy at each tick instead of reusing the first
    // would be found out.
    for (int step = 0; step < 3; ++step) wait(33);
    EXPECT_EQ(copiesOverRoom(), 1U);
    // The bar was asked to stand at (5, 6), so this place shows that the copy was moved away from
    // there.
    const auto* copy = dynamic_cast<const HWToolTip*>(renderer().overlayItems(HardwareRoomDisplay::LAYER_MAX)->front());
    EXPECT_EQ(copy->position(), (rt::Point{110, 72})) << "clear of the balances and the quests";
    wait(2000);
    EXPECT_EQ(copiesOverRoom(), 1U) << "the full bar stays until it is taken away";
    bar.deactivate();
    EXPECT_EQ(copiesOverRoom(), 0U);
}

TEST_F(OnGpuTest, aButtonTakesItsHandlerAndStateWithIt)
{
    KVNButton button(
        clip("<rect width='9' height='9'/>", "data-stop='all' data-labels='1 mouseOut, 2 disabled, 3 pick'"));
    int clicks = 0;
    button.setClickHandler([&](rt::MouseEvent&) { ++clicks; });
    rt::MouseEvent click(rt::MouseEvent::CLICK, {}, false);
    button.pick();
    const auto copy = button.convertToHWButton();
    EXPECT_TRUE(copy->isPicked());
    copy->handleMouseEvents(click);
    button.disable();
    // The first copy was made while the button was enabled and its click counts; this one is made
    // after disable() and its click doesn't, which leaves one.
    button.convertToHWButton()->handleMouseEvents(click);
    EXPECT_EQ(clicks, 1);
}

TEST_F(OnGpuTest, anEntryHandsEventsToItsTopmostShownButton)
{
    HWConfiguration::setResolution(WIDTH, HEIGHT);
    // Ends with the closing tag of the group it is put into, so the three groups are siblings: low
    // covers x 5 to 25, high and hidden both cover 15 to 35.
    const std::string square = "<rect width='20' height='20' fill='#00ff00'/></g>";
    const auto entry = clip("<rect width='40' height='30' fill='#ff0000'/><g id='low' transform='translate(5 5)'>" +
                                square + "<g id='high' transform='translate(15 5)'>" + square +
                                "<g id='hidden' transform='translate(15 5)'>" + square,
                            "");
    entry->find("hidden")->setVisible(false);
    std::string clicked;
    HWItemContainer::Buttons buttons;
    for (const char* name : {"low", "high", "hidden"}) {
        buttons.push_back(std::make_shared<KVNButton>(entry->find<rt::MovieClip>(name)));
        buttons.back()->setClickHandler([&, name](rt::MouseEvent&) { clicked += name; });
    }
    HWItemContainer copy({0, 0, 40, 30}, [&] { return HWItemContainer::Content{entry, buttons}; });
    copy.setX(10);
    renderer().ScreenObjects().addObjectToLayer(&copy);
    EXPECT_EQ(shownAt(11, 1), 0xff0000U);
    EXPECT_EQ(shownAt(44, 24), 0x00ff00U);
    const auto click = [&](double x, double y) {
        rt::MouseEvent event(rt::MouseEvent::CLICK, {x, y}, false);
        // The event goes straight to the copy, with no stage in between, so the local point is
        // filled in by hand.
        event.localX = x;
        event.localY = y;
        copy.handleMouseEvent(event);
        return std::exchange(clicked, "");
    };
    // The copy stands at x 10, so 26 is 16 inside the entry. There low, high and hidden overlap;
    // hidden is skipped and high lies above low. The next click, at 16, is 6 inside, where only
    // low reaches.
    EXPECT_EQ(click(26, 10), "high");
    EXPECT_EQ(click(16, 10), "low");
    EXPECT_EQ(click(11, 1), "");
    copy.dispose();
    copy.forceLoad();
    EXPECT_EQ(shownAt(11, 1), 0xffffffU) << "once disposed it stays empty";
}
