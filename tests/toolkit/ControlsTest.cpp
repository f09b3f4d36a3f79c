/*
 * Drives small interface controls on a simulated stage: markup becomes clips, then taps, moves and
 * key presses are sent in, and the visible state or the recorded callbacks are compared. Steps
 * within a test build on each other, while each test makes its own clips and control. Several
 * tests switch the control off and repeat the input, which shows that it no longer reacts. The
 * skin tone test is plain arithmetic, and the picker test relies on the same text form of a tone.
 */
#include "ToolkitFixture.h"

#include "game/UIUtilities/ColorPicker.h"
#include "game/UIUtilities/EventListenerManager.h"
#include "game/UIUtilities/KVNArrowPointer.h"
#include "game/UIUtilities/KVNFocusManager.h"
#include "game/UIUtilities/KVNSelector.h"
#include "game/Vantrel/Data/SkinToneParams.h"

using namespace game;
using testing::ElementsAre;

class ControlsTest : public ToolkitTest {};

TEST_F(ControlsTest, aSelectorOffersItsOptionsAtThePointer)
{
    // The rectangle has no visible fill, yet it keeps a shape of 60 by 20 under the whole row, so
    // a tap need not meet the letters.
    const auto withValue = [](const std::string& name, const std::string& value, double y) {
        return "<g id='" + name + "' transform='translate(0 " + std::to_string(y) +
               ")'><rect width='60' height='20' fill-opacity='0'/><text id='value' data-field='60 20' y='15'>" + value +
               "</text></g>";
    };
    // The rows start at 0, 20 and 60 with no option2, so both the numbering and the layout have a
    // gap.
    const auto clip = show(withValue("selectorBtn", "one", 0) +
                           "<g id='selectorContainer'><rect width='60' height='80'/>" + withValue("option0", "one", 0) +
                           withValue("option1", "two", 20) + withValue("option3", "four", 60) + "</g>");
    const auto menu = clip->find("selectorContainer");
    KVNSelector selector(clip, "nothing of this");
    EXPECT_EQ(selector.value(), "one");
    EXPECT_FALSE(menu->visible());
    tap({15, 10});
    EXPECT_TRUE(menu->visible());
    EXPECT_EQ(rt::Point(menu->x(), menu->y()), (rt::Point{15, 10}));
    // The menu now starts at (15, 10), so this tap is at y 70 inside it, on the row from 60 to 80.
    // A row past the break in the numbering neither chooses nor closes.
    tap({30, 80}); // "option3" comes after a gap
    EXPECT_TRUE(menu->visible());
    // In the menu this is y 40 - 10 = 30, within the row of option1 from 20 to 40.
    tap({30, 40});
    EXPECT_EQ(selector.value(), "two");
    EXPECT_FALSE(menu->visible());
    selector.selectValue("one");
    EXPECT_EQ(selector.value(), "one");
    selector.deactivate();
    tap({15, 10});
    EXPECT_FALSE(menu->visible());
}

TEST_F(ControlsTest, skinTones)
{
    struct Case {
        int values[4];
        const char* text;
    };
    // Each value takes three hex digits, with 7FF (2047) standing for zero: -47 gives 2000, which
    // is 7D0, and 6 gives 2053, which is 805. The order is brightness, contrast, saturation, hue.
    for (const auto& [values, text] : {Case{{0, 0, 0, 0}, "7FF7FF7FF7FF"}, Case{{-47, -11, -7, 6}, "7D07F47F8805"},
                                       Case{{-101, -21, -21, 6}, "79A7EA7EA805"}}) {
        EXPECT_EQ(SkinToneParams(values[0], values[1], values[2], values[3]).toString(), text);
        const auto read = SkinToneParams::fromString(text);
        EXPECT_THAT((std::vector{read->brightness(), read->contrast(), read->saturation(), read->hue()}),
                    testing::ElementsAreArray(values));
    }
    EXPECT_FALSE(SkinToneParams::fromString(""));
    // Groups that the text lacks count as 7FF, the neutral value, and small letters are read too.
    EXPECT_EQ(SkinToneParams::fromString("7ff")->toString(), "7FF7FF7FF7FF");
    EXPECT_EQ(SkinToneParams::fromString("0")->brightness(), -2047);
    // 2047 + 3000 does not fit three hex digits, so it is held at FFF.
    EXPECT_EQ(SkinToneParams(3000, 0, 0, 0).toString(), "FFF7FF7FF7FF");

    const auto effect = [](int brightness, int contrast, int saturation, int hue) {
        return CharacterSkinTones::getColorAfterSkinToneEffect(CharacterSkinTones::REFERENCE,
                                                               {brightness, contrast, saturation, hue});
    };
    EXPECT_EQ(effect(0, 0, 0, 0), 0xF4CBBDU);
    // 20 is 14 in hex and comes off each channel: F4, CB and BD become E0, B7 and A9.
    EXPECT_EQ(effect(-20, 0, 0, 0), 0xE0B7A9U);
    EXPECT_EQ(effect(0, 100, 0, 0), 0xFFFFFFU);
    EXPECT_EQ(effect(0, 0, -100, 0), 0xD7D7D7U);
    // Wrapping would turn 190 into -170. The match with -180 shows that the hue is held at 180,
    // which is the same turn as -180.
    EXPECT_EQ(effect(0, 0, 0, 190), effect(0, 0, 0, -180));
    // The offset is a fraction of a full channel, not a step out of 255.
    EXPECT_NEAR(SkinToneParams(-20, 0, 0, 0).colorOffset()[1], -20 / 255.0, 1e-6);
}

TEST_F(ControlsTest, aColourPickerTakesTonesByTapAndByDragging)
{
    const char* const looks = "data-stop='all' data-labels='1 mouseOut, 2 pick'";
    std::string swatches;
    // Number 4 is left out. Swatches are 20 wide and start every 30, so x 10, 40 and 70 are the
    // middles of the first three.
    for (const int i : {0, 1, 2, 3, 5})
        swatches += "<g id='colorItem" + std::to_string(i) + "' " + looks + " transform='translate(" +
                    std::to_string(30 * i) + " 0)'><rect width='20' height='20'/></g>";
    const auto clip = show(swatches);
    ColorPicker picker(*clip);
    std::vector<std::string> chosen;
    picker.setSelectHandler([&](const std::string& tone) { chosen.push_back(tone); });
    picker.activate({"7FF7FF7FF7FF", "7EB7FF7FF7FF", "7D37FF7F57FF"});
    // 7EB is 2027, a brightness of -20, so red is F4 - 14 = E0 in hex.
    EXPECT_EQ(clip->find("colorItem1")->colorTransform().redOffset, 0xE0);
    // Three tones were given for five swatches; this one gets none, keeps its own colours and
    // reports nothing when tapped.
    EXPECT_EQ(clip->find("colorItem3")->colorTransform(), rt::ColorTransform());

    tap(*clip->find("colorItem3"));
    tap(*clip->find("colorItem0"));
    // Swatch 0 is already picked by the tap before, so pressing it adds no second entry. Moving on
    // to 1 and 2 reports one tone each.
    stage->pointerDown({10, 10});
    for (const double x : {40, 70}) stage->pointerMove({x, 10});
    stage->pointerUp({70, 10});
    EXPECT_THAT(chosen, ElementsAre("7FF7FF7FF7FF", "7EB7FF7FF7FF", "7D37FF7F57FF"));
    std::string picked;
    for (const int i : {0, 1, 2})
        if (clip->find<rt::MovieClip>("colorItem" + std::to_string(i))->currentLabel() == "pick")
            picked += std::to_string(i);
    // Picking a swatch has to put the former one back, or more than one digit would be gathered
    // here.
    EXPECT_EQ(picked, "2");
    picker.deactivate();
    tap(*clip->find("colorItem1"));
    EXPECT_EQ(chosen.size(), 3U);
}

TEST_F(ControlsTest, anArrowMovesFromLocatorToLocator)
{
    const auto first = show(box("part"), "", 100), second = show(box("part"), "", 200);
    // With equal names, the pointer can tell the two locators apart only by the objects
    // themselves.
    first->name = second->name = "locator";
    const auto arrow = clip("<rect width='20' height='20'/>");
    KVNArrowPointer pointer;
    int clicks = 0;
    pointer.setClickHandler([&](rt::MouseEvent&) { ++clicks; });
    EXPECT_TRUE(pointer.needToChangeLocator(*first));
    pointer.init(arrow, first);
    tap({110, 10});
    EXPECT_FALSE(pointer.needToChangeLocator(*first));
    EXPECT_TRUE(pointer.needToChangeLocator(*second));
    pointer.setLocator(second);
    // The arrow has moved on to x 200, so this tap misses it and the next one brings the count to
    // 2.
    tap({110, 10});
    tap({210, 10});
    EXPECT_EQ(clicks, 2);
    pointer.deactivate();
    EXPECT_FALSE(arrow->visible());
    pointer.activate();
    // The arrow gets another parent while the pointer is active. terminate() has to hide it but
    // leave it where it now belongs.
    first->addChild(arrow);
    pointer.terminate();
    EXPECT_EQ(arrow->parent(), first.get());
    EXPECT_FALSE(arrow->visible());
}

TEST_F(ControlsTest, tabGoesThroughTheNamedFields)
{
    const auto input = [](const std::string& name, double y) {
        return "<text id='" + name + "' data-field='80 20 input' x='0' y='" + std::to_string(y) + "'>text</text>";
    };
    const auto screen = show(input("a", 20) + input("b", 50) + input("c", 80) + input("other", 95));
    KVNFocusManager focus(screen, {"a", "b", "missing", "c"});
    const auto focused = [&] { return stage->focus() ? stage->focus()->name : "nothing"; };
    const auto pressTab = [&] {
        stage->keyDown(rt::KeyCode::TAB);
        return focused();
    };
    focus.activate();
    EXPECT_EQ(focused(), "a");
    // The caret stands behind the four letters of "text".
    EXPECT_EQ(screen->find<rt::TextField>("a")->caretIndex(), 4);
    // The tap moves the manager's place to b. The next Tab then falls on the missing name and
    // leaves the focus alone, and the one after it reaches c.
    tap(*screen->find("b"));
    EXPECT_EQ(pressTab(), "b") << "the missing one has its turn";
    EXPECT_EQ(pressTab(), "c");
    EXPECT_EQ(pressTab(), "a");
    focus.deactivate();
    EXPECT_EQ(pressTab(), "a");
    // An empty list has no first field to focus, and activating must still get through.
    KVNFocusManager(screen, {}).activate();
}

TEST_F(ControlsTest, aWindowTakesOffAllItsListenersAtOnce)
{
    struct Window : rt::Owner {
        void first() { heard += "1"; }
        void second() { heard += "2"; }
        std::string heard;
    } window;
    EventListenerManager listeners;
    auto gone = std::make_shared<rt::Sprite>();
    const auto raise = [&] {
        stage->dispatchEvent(rt::Event("a"));
        // Hands over what was heard and empties it, so that the next check starts from nothing.
        return std::exchange(window.heard, "");
    };
    listeners.releaseAll();
    listeners.addEvent(nullptr, "a", &window, &Window::first);
    listeners.addEvent(gone.get(), "a", &window, &Window::first);
    const auto child = show(box("part"));
    // An event sent to the child passes the stage on its way down, where this capturing listener
    // hears it. It does not bubble, so second() stays silent. Sent to the stage itself, the event
    // reaches second() alone.
    listeners.addEvent(stage.get(), "a", &window, &Window::first, {.capture = true});
    listeners.addEvent(stage.get(), "a", &window, &Window::second);
    child->dispatchEvent(rt::Event("a"));
    EXPECT_EQ(std::exchange(window.heard, ""), "1");
    EXPECT_EQ(raise(), "2");
    listeners.removeEvent(stage.get(), "a", &window, &Window::second);
    EXPECT_EQ(raise(), "");
    // The sprite dies while the manager still has it on its list, so releaseAll() must not reach
    // for it.
    gone.reset();
    listeners.releaseAll();
    child->dispatchEvent(rt::Event("a"));
    EXPECT_EQ(window.heard, "");
    // Releasing everything does not end the manager's use; it takes new listeners afterwards.
    listeners.addEvent(stage.get(), "a", &window, &Window::second);
    EXPECT_EQ(raise(), "2");
}
