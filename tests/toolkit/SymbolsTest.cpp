/*
 * Checks which drawing a symbol name leads to on each device and how the clip made from it is
 * scaled and played. The drawings are small SVG files that the tests write before they ask for
 * them. Every request sets the device first, then initialises Symbols again and only then fetches
 * the clip, so one test can pass through several devices.
 */
#include "ToolkitFixture.h"

#include "game/Application/Symbols/Symbols.h"

using namespace game;

class SymbolsTest : public ToolkitTest {
protected:
    std::shared_ptr<rt::MovieClip> symbolFor(const char* device, const std::string& name, bool stop = false)
    {
        // The device has to be set before init(), so that the names and the scale follow this
        // device and not the one before it.
        ConfigurationManager::setDevice(device);
        Symbols::init();
        return Symbols::getSymbol(name, stop);
    }
};

TEST_F(SymbolsTest, eachFamilyOfDevicesHasItsArt)
{
    write("WindowSymbol.svg", svg(box("part", 10)));
    write("BuyWindowSymbol.svg", svg(box("part", 10)));
    write("StoreSymbol_phone.svg", svg(box("part", 30)));
    runtime.displaySize = {750, 1334}; // held upright
    struct Case {
        const char *device, *symbol, *name;
        double width, scale;
    };
    // With no drawing for the device the plain one is used, 10 wide, and resized: 20 for HD, 12.5
    // for the phone. The phone's scale of 1.171875 is 750 / 640, the shorter side of the display
    // over 640.
    for (const auto& [device, symbol, name, width, scale] :
         {Case{"google", "WindowSymbol", "WindowSymbol", 10, 1}, Case{"ipod4", "WindowSymbol", "WindowSymbol", 10, 1},
          Case{"googleHD", "WindowSymbol", "WindowSymbol_HD", 20, 1},
          Case{"googlephone", "WindowSymbol", "WindowSymbol_phone", 12.5, 1.171875},
          Case{"googlephone", "StoreSymbol", "StoreSymbol_phone", 30, 1.171875},
          Case{"googlephone", "BuyWindowSymbol", "BuyWindowSymbol", 10, 1.171875}}) {
        const auto clip = symbolFor(device, symbol);
        ASSERT_TRUE(clip) << device << " " << symbol;
        EXPECT_EQ(Symbols::instance()->getSymbolName(symbol), name);
        EXPECT_DOUBLE_EQ(clip->localBounds().width, width) << device << " " << symbol;
        EXPECT_EQ(clip->scaleX(), scale) << device;
        // A second request for the same name gives another clip, not a shared one.
        EXPECT_NE(clip, Symbols::getSymbol(symbol));
    }
    runtime.displaySize = {1136, 640};
    EXPECT_EQ(symbolFor("googlephone", "WindowSymbol")->scaleY(), 1);
    EXPECT_EQ(symbolFor("googlephone", "Missing"), nullptr);
}

TEST_F(SymbolsTest, onRequestTheClipsInASymbolStandStill)
{
    write("Nested.svg", svg("<g id='a' data-frames='9'><rect width='9' height='9'/>"
                            "<g id='b' data-frames='9'><rect width='9' height='9'/></g></g>",
                            "data-frames='9'"));
    for (const bool stop : {false, true}) {
        const auto clip = symbolFor("google", "Nested", stop);
        stage->addChild(clip);
        frames(3);
        // The outer clip runs on in both cases, from frame 1 to 1 + 3 = 4; the request to stop
        // reaches only the clips inside it, at any depth.
        EXPECT_EQ(clip->currentFrame(), 4);
        EXPECT_EQ(clip->find<rt::MovieClip>("a")->currentFrame(), stop ? 1 : 4);
        EXPECT_EQ(clip->find<rt::MovieClip>("a.b")->currentFrame(), stop ? 1 : 4);
    }
}
