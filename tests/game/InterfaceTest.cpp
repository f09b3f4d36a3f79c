/*
 * Checks the parts of the interface that work without a server: texts, the loading bar, the frame
 * clock, changes over time and the choice of symbols. The fixture loads the symbols and a small
 * set of strings. Time passes only when a test advances the clock, and frames come only when it
 * dispatches enterFrame. A test can therefore put an event between two exact frames.
 */
#include "game/Animations/Tween.h"
#include "game/Application/StringsTranslator.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/UIUtilities/GraphicLoaderManager.h"
#include "game/UIUtilities/TimeManager.h"
#include "game/utils/GlobalEvents.h"
#include "link/LinkFixture.h"
#include "runtime/clips/ClipLibrary.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

using game::StringsTranslator;
using testing::ElementsAre;
using testing::HasSubstr;

class InterfaceTest : public LinkTest {
protected:
    InterfaceTest()
    {
        runtime.clips = std::make_shared<rt::ClipLibrary>("world/symbols");
        // The odd spaces, the empty string, the line mark and the entry outside of strings are
        // each there for a case in the first test.
        StringsTranslator::init(R"(<root><strings>
            <string key="LOADING_PROGRESS"> @CURRENT% </string><string key="TO"></string>
            <string key="MB">@CURRENT VON @TOTAL</string><string key="TWO">a__NEW_LINE__b</string>
        </strings><other><string key="NO">no</string></other></root>)");
    }
};

// Spaces around a string are cut off, and values without a place in it are ignored. A key with an
// empty string gives that, but an unknown key gives itself: NO stands outside of strings, so it
// isn't known. Places are filled in such a key too, so "ask @WHO" becomes "ask 2.5".
TEST_F(InterfaceTest, TextsAreFilledIn)
{
    EXPECT_EQ(StringsTranslator::getString("LOADING_PROGRESS", {{"CURRENT", 25}, {"TOTAL", 100}}), "25%");
    EXPECT_EQ(StringsTranslator::getString("TO"), "");
    EXPECT_EQ(StringsTranslator::getString("TWO"), "a<br/>b");
    EXPECT_EQ(StringsTranslator::getString("NO"), "NO");
    EXPECT_EQ(StringsTranslator::getString("ask @WHO", {{"WHO", 2.5}}), "ask 2.5");
}

TEST_F(InterfaceTest, TheLoaderBarCreepsToItsSectionAndJumpsWithEachEvent)
{
    const auto splash = runtime.clips->create("PreloaderSymbol");
    const auto bar = splash->find<rt::MovieClip>("progressBar.progress");
    const auto text = splash->find<rt::TextField>("dataTxt");
    game::GraphicLoaderManager loader;
    loader.init(bar, text, "LOADING_PROGRESS", {{"1", 25}, {"2", 50}, {"3", 100}});
    // The bar moves by frames and not by time, so the events go straight to it and the clock
    // stands still.
    const auto frames = [&](int count) {
        for (; count > 0; --count) bar->dispatchEvent(rt::Event("enterFrame"));
    };
    // Each loading event sends a report, so the address is set before the first one.
    game::Reporter::instance().setCodeLocation("http://reports");

    // More frames than needed: without an event the bar must stop at 25, the end of the first
    // section.
    frames(200);
    EXPECT_EQ(text->text(), "25%");
    EXPECT_EQ(bar->currentFrame(), 25);
    game::GlobalEvents::dispatch("1");
    frames(1);
    EXPECT_EQ(bar->currentFrame(), 50);
    game::GlobalEvents::dispatch("2");
    EXPECT_FALSE(loader.isDone());
    game::GlobalEvents::dispatch("3");
    EXPECT_TRUE(loader.isDone());
    // The long fraction is what many small steps add up to in a double. Another step size, or
    // another way of adding them, would change this text.
    EXPECT_THAT(http->reports, ElementsAre(HasSubstr("num=1&precent=25.199999999999942"),
                                           HasSubstr("num=2&precent=50.2"), HasSubstr("num=3&precent=100")));

    loader.setStringPatternId("MB");
    // The text rounds both numbers, but the bar uses the exact ones: 0.4 / 3.6 is 11.1 percent,
    // hence frame 11. From the rounded 0 and 4 it would stay at the start.
    loader.setPercentage(0.4, 3.6);
    EXPECT_EQ(text->text(), "0 VON 4");
    EXPECT_EQ(bar->currentFrame(), 11);
}

// The first frame only sets the starting point, so the 500 ms before it don't count. The 5 seconds
// of the pause are left out as well: after resuming, the frame took 0.05 seconds, and the total is
// 0.05 + 0.05 = 0.1.
TEST_F(InterfaceTest, TheFrameClockLeavesPausesOut)
{
    rt::EventDispatcher frames;
    const auto frame = [&] { frames.dispatchEvent(rt::Event("enterFrame")); };
    game::TimeManager::init(frames);
    clock.advance(500);
    frame();
    EXPECT_EQ(game::TimeManager::ellapsedTime(), 0);
    clock.advance(50);
    frame();
    EXPECT_EQ(game::TimeManager::ellapsedTime(), 0.05);
    game::TimeManager::pause();
    clock.advance(5000);
    frame();
    game::TimeManager::resume();
    clock.advance(50);
    frame();
    EXPECT_EQ(game::TimeManager::ellapsedTime(), 0.05);
    EXPECT_EQ(game::TimeManager::frameTime(), 0.1);
}

// Frames add up to a hair's breadth less than the time that it takes.
TEST_F(InterfaceTest, AChangeArrivesOnce)
{
    rt::EventDispatcher frames;
    game::TimeManager::init(frames);
    frames.dispatchEvent(rt::Event("enterFrame"));
    int arrivals = 0;
    game::Tween change;
    // Counts the calls that report the end, which is a part of exactly 1.
    change.start(2, game::Tween::QUADRATIC_OUT, [&](double part) { arrivals += part == 1; });
    // The first frame ends with 5e-11 of the way left. A quadratic ease-out leaves only the square
    // of that, 2.5e-21, which a double can't tell from 1. The end can thus be reported before the
    // two seconds are over, and the later frames must not report it again.
    for (const double milliseconds : {1999.9999999, 50.0, 50.0}) {
        clock.advance(milliseconds);
        // The frame clock has to move first, so that the change sees the new time when the global
        // event reaches it.
        frames.dispatchEvent(rt::Event("enterFrame"));
        game::GlobalEvents::dispatch("enterFrame");
    }
    EXPECT_EQ(arrivals, 1);
}

// A symbol is taken in the device's own form if there is one and in the plain form otherwise:
// iphone6 has a store window for phones but no such window for buying. The screen is the same in
// each case, yet only iphone6 is scaled, by 750 / 640 = 1.171875. An unknown symbol gives null.
TEST_F(InterfaceTest, SymbolsSuitTheDevice)
{
    runtime.settings.set("screenWidth", "1334");
    runtime.settings.set("screenHeight", "750");
    const struct {
        const char* device;
        const char* store;
        const char* buying;
        double scale;
    } cases[] = {{"google", "StoreWindowSymbol", "BuyWindowSymbol", 1},
                 {"ipod4", "StoreWindowSymbol", "BuyWindowSymbol", 1},
                 {"googleHD", "StoreWindowSymbol_HD", "BuyWindowSymbol_HD", 1},
                 {"iphone6", "StoreWindowSymbol_phone", "BuyWindowSymbol", 1.171875}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.device);
        game::ConfigurationManager::setDevice(c.device);
        // The choice depends on the device, so it is made again after each change.
        game::Symbols::init();
        EXPECT_EQ(game::Symbols::instance()->getSymbolName("StoreWindowSymbol"), c.store);
        EXPECT_EQ(game::Symbols::instance()->getSymbolName("BuyWindowSymbol"), c.buying);
        EXPECT_EQ(game::Symbols::getSymbol("CloseConfirmSymbol")->scaleX(), c.scale);
        EXPECT_EQ(game::Symbols::getSymbol("NoSuchSymbol"), nullptr);
    }
}
