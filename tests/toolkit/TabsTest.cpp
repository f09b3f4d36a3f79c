/*
 * Exercises the controls that choose among tabs or pages, and the layouts that place their
 * buttons. The tests build a strip of small labelled clips, hand it to a manager, and then tap the
 * stage or call the manager directly. What comes back is seen in three ways: the handlers that
 * run, the label each button stands on, and the positions of the clips. Handlers are set before
 * activate() wherever the choice made during activation is to be counted.
 */
#include "ToolkitFixture.h"

#include "game/UIUtilities/LayoutTabsManager.h"
#include "game/UIUtilities/MenuTabLayoutManager.h"
#include "game/UIUtilities/NewPageNavigation.h"

using namespace game;
using testing::ElementsAre;

class TabsTest : public ToolkitTest {
protected:
    // Each look is one frame with its own label, and the clip stands still, so the current label
    // tells which state a manager gave the button.
    static constexpr const char* LOOKS = "data-stop='all' data-labels='1 mouseOut, 2 disabled, 3 pick'";

    // Tabs are 40 wide and stand 50 apart, so place 2 starts at x = 100 and a gap of 10 separates
    // neighbours.
    static std::string tab(const std::string& name, int place)
    {
        return "<g id='" + name + "Tab' " + LOOKS + " transform='translate(" + std::to_string(50 * place) +
               " 0)'><rect width='40' height='20'/></g>";
    }
    static std::string lookOf(const rt::Sprite& strip, const std::string& name)
    {
        return strip.find<rt::MovieClip>(name + "Tab")->currentLabel();
    }
    // Returns the places of all items in the layout, those from earlier calls included, in the
    // order of the children.
    std::vector<rt::Point> placesAfter(LayoutManager& layout, std::initializer_list<rt::Point> sizes) const
    {
        for (const rt::Point size : sizes) layout.add(clip(box("item", size.x, size.y)));
        return placesIn(layout);
    }
    static std::vector<rt::Point> placesIn(const LayoutManager& layout)
    {
        std::vector<rt::Point> places;
        for (const auto& item : layout.mc()->children()) places.push_back({item->x(), item->y()});
        return places;
    }
};

TEST_F(TabsTest, layoutsPlaceObjectsInLines)
{
    using P = rt::Point;
    const P size{50, 20};
    LayoutManager columns(Layouts::LAYOUT_HORIZONTAL, 2, 5, 5);
    // The horizontal layout fills a column of two before it starts the next: down by 20 + 5 = 25,
    // then across by 50 + 5 = 55.
    EXPECT_THAT(placesAfter(columns, {size, size, size, size}), ElementsAre(P{0, 0}, P{0, 25}, P{55, 0}, P{55, 25}));
    LayoutManager rows(Layouts::LAYOUT_VERTICAL, 2, 5, 7);
    // The vertical one fills a row of two first. The third item goes to y = 20 + 7 = 27, so the
    // first gap is the one across and the second the one down.
    EXPECT_THAT(placesAfter(rows, {size, size, size}), ElementsAre(P{0, 0}, P{55, 0}, P{0, 27}));

    LayoutManager line(Layouts::LAYOUT_HORIZONTAL);
    // While items are added, the third goes to 80, although the two before it take 40 + 80 = 120.
    // Only refresh() places the items by their own widths.
    EXPECT_THAT(placesAfter(line, {{40, 9}, {80, 9}, {60, 9}}), ElementsAre(P{0, 0}, P{40, 0}, P{80, 0}));
    line.refresh();
    EXPECT_THAT(placesIn(line), ElementsAre(P{0, 0}, P{40, 0}, P{120, 0}));
    EXPECT_EQ(line.itemsCount(), 3U);
    // deactivate() empties the layout, and the next item starts at 0 again.
    line.deactivate();
    EXPECT_EQ(line.itemsCount(), 0U);
    EXPECT_THAT(placesAfter(line, {{10, 9}, {10, 9}}), ElementsAre(P{0, 0}, P{10, 0}));

    LayoutManager list(Layouts::LAYOUT_VERTICAL, 1, 0, 2);
    placesAfter(list, {size, size, size});
    // The items left close up: the second moves to 0 and the third to 20 + 2 = 22.
    list.remove(list.mc()->getChildAt(0));
    EXPECT_THAT(placesIn(list), ElementsAre(P{0, 0}, P{0, 22}));
    // Moves the items one place further along, from 0 and 22 to 22 and 44, which leaves the first
    // place free. shiftDown() takes that back, so the item added afterwards lands at 44.
    list.shiftUp();
    EXPECT_THAT(placesIn(list), ElementsAre(P{0, 22}, P{0, 44}));
    list.shiftDown();
    EXPECT_THAT(placesAfter(list, {size}), ElementsAre(P{0, 0}, P{0, 22}, P{0, 44}));
}

TEST_F(TabsTest, theChosenTabIsPicked)
{
    const auto strip = show(tab("FOOD", 0) + tab("STORAGE", 1) + tab("TOOLS", 2));
    TabsManager tabs(strip);
    std::vector<std::string> chosen;
    // The handler reads the current tab, so the manager has to store the new choice before it
    // calls the handler.
    tabs.setTabChangeHandler([&] { chosen.push_back(tabs.currentTab()); });
    tabs.activate();
    EXPECT_THAT(tabs.tabsList(), ElementsAre("FOOD", "STORAGE", "TOOLS"));
    EXPECT_EQ(tabs.currentTab(), "");
    tabs.setTabButtonState("STORAGETab", false);
    tap(*strip->find("TOOLSTab"));
    // A tap on the tab already chosen is not reported again, and neither is one on a disabled tab.
    tap(*strip->find("TOOLSTab"));
    tap(*strip->find("STORAGETab"));
    tabs.selectTab("FOOD");
    // An unknown name changes nothing: FOOD stays chosen and the handler is not called.
    tabs.selectTab("NONE");
    EXPECT_THAT(chosen, ElementsAre("TOOLS", "FOOD"));
    EXPECT_EQ(lookOf(*strip, "FOOD") + lookOf(*strip, "STORAGE") + lookOf(*strip, "TOOLS"), "pickdisabledmouseOut");

    tabs.deactivate();
    tap(*strip->find("TOOLSTab"));
    EXPECT_EQ(chosen.size(), 2U);
    // Names in the list match in any case, but the tabs keep the order of the strip: tools, food
    // becomes FOOD, TOOLS. Tabs not listed are hidden until a later list names them.
    tabs.activate({{"tools", "food"}});
    EXPECT_THAT(tabs.tabsList(), ElementsAre("FOOD", "TOOLS"));
    EXPECT_FALSE(strip->find("STORAGETab")->visible());
    tabs.activate({{"storage"}});
    EXPECT_TRUE(strip->find("STORAGETab")->visible());
}

TEST_F(TabsTest, listedTabsCloseUpAndReturnToTheirContainer)
{
    const auto strip = show(tab("A", 0) + tab("B", 1) + tab("C", 2));
    TabsManager tabs(strip, std::make_unique<LayoutManager>(Layouts::LAYOUT_HORIZONTAL, 1, 10));
    tabs.activate({{"a", "c"}});
    // C began at x = 100. With B left out it closes up to 40 + 10 = 50, so this point, where B
    // used to stand, now hits C.
    tap({60, 10});
    EXPECT_EQ(tabs.currentTab(), "C");
    // The layout has taken the tabs out of the strip; deactivate() must hand them back, or the
    // next activation would not find them there.
    tabs.deactivate();
    EXPECT_EQ(strip->find("CTab")->parent(), strip.get());
}

TEST_F(TabsTest, onPhonesAMenuGivesWayToTheTabsContent)
{
    const auto window = show("<g id='menu'>" + tab("A", 0) + tab("B", 1) + "</g>" + box("back", 20, 20, 0, 40) +
                             box("items", 20, 20, 40, 40));
    const auto menu = window->find<rt::Sprite>("menu"), items = window->find<rt::Sprite>("items");
    const auto back = window->find<rt::MovieClip>("back");
    // The two lists say what is visible in turn: the first while the menu is open, the second
    // while the content of a tab is shown.
    MenuTabLayoutManager tabs(window, back, menu, {menu}, {items, back});
    int changes = 0, returns = 0;
    tabs.setTabChangeHandler([&] { ++changes; });
    tabs.setBackButtonHandler([&] { ++returns; });
    const auto shown = [&] { return std::string(menu->visible() ? "menu" : "") + (items->visible() ? "items" : ""); };
    // The second run shows that activate() after deactivate() does not register the handlers
    // twice. Two runs of two rounds give 4 changes and 4 returns; doubled handlers would give
    // more.
    for (int run = 0; run < 2; ++run) {
        tabs.activate();
        EXPECT_EQ(shown(), "menu");
        // The same tab is picked in both rounds and is reported each time, since going back to the
        // menu lies in between. The name of the tab is still kept after that.
        for (int again = 0; again < 2; ++again) {
            tap(*menu->find("BTab"));
            EXPECT_EQ(shown(), "items");
            tap(*back);
            EXPECT_EQ(shown(), "menu");
        }
        EXPECT_EQ(tabs.currentTab(), "B");
        tabs.deactivate();
    }
    EXPECT_EQ(changes, 4);
    EXPECT_EQ(returns, 4);
}

TEST_F(TabsTest, tabsAreMadeFromNamesAndWidenForTheirTexts)
{
    // The text field is 40 wide in a background of 60, which leaves 20 for the margins. The grid
    // marks the middle part of the background that may stretch while the ends keep their shape.
    write("Skin.svg", svg("<rect id='textMask' x='10' y='5' width='40' height='10' data-mask='next'/>"
                          "<g id='labelText'><text id='labelTF' data-field='40 20' x='30' y='15' "
                          "text-anchor='middle' font-size='10'>-</text></g>"
                          "<g id='tabBackground' data-grid='10 5 40 10'><rect width='60' height='20'/></g>",
                          LOOKS));
    const auto holder = show(box("old"));
    LayoutTabsManager tabs(holder, Layouts::LAYOUT_HORIZONTAL, 1, 10, 0, true);
    int changes = 0;
    tabs.setTabChangeHandler([&] { ++changes; });
    tabs.activate({{"A", "a"}, {"B", "a text that is much too long"}, {"C", "c"}}, "Skin");
    EXPECT_EQ(tabs.currentTab(), "A");
    const auto strip = std::dynamic_pointer_cast<rt::Sprite>(holder->getChildAt(0));
    const auto background = [&](const std::string& name) { return strip->find(name + "Tab.tabBackground"); };
    // A short text leaves the background at its drawn width.
    EXPECT_EQ(background("A")->width(), 60);
    const auto wide = strip->find<rt::TextField>("BTab.labelText.labelTF");
    // A long text widens it beyond the text plus the 20 of margins, and the text has to stay in
    // the middle of the wider background.
    EXPECT_GT(background("B")->width(), wide->textWidth() + 20);
    EXPECT_NEAR(middleOf(*wide).x, middleOf(*background("B")).x, 0.6);
    // The next tab starts after the widened one, so the places have to be worked out once the
    // widths are final.
    EXPECT_GT(background("C")->getBounds(strip.get()).x, background("B")->getBounds(strip.get()).right());
    // The whole strip is centred on the holder's origin: its left edge plus half its width comes
    // to 0.
    EXPECT_NEAR(strip->getBounds(holder.get()).x + strip->width() / 2, 0, 1e-6);
    tabs.selectTab("C");
    EXPECT_EQ(lookOf(*strip, "C"), "pick");
    // One change comes from activate(), which picks the first tab, and one from selectTab().
    EXPECT_EQ(changes, 2);

    tabs.activate({{"ONLY"}}, "Skin");
    // A single tab leaves nothing to choose, so the holder is hidden, yet the tab is still
    // selected and reported.
    EXPECT_FALSE(holder->visible());
    EXPECT_EQ(tabs.currentTab(), "ONLY");
    EXPECT_EQ(changes, 3);
    tabs.activate({{"A"}, {"B"}}, "Skin", "B");
    EXPECT_EQ(tabs.currentTab(), "B");
    // The strip is the same object as before; the tabs of earlier activations must be gone from
    // it, or there would be more than two children.
    EXPECT_EQ(strip->numChildren(), 2);
    EXPECT_THROW(tabs.activate({{"A"}, {"B"}}, "Missing"), std::invalid_argument);
}

TEST_F(TabsTest, pagesTurnBetweenTheFirstAndTheLast)
{
    const auto strip = show(tab("next", 0) + tab("prev", 1) +
                            "<text id='page' data-field='60 20' x='0' y='60' font-size='12'>-</text>");
    const auto next = strip->find<rt::MovieClip>("nextTab"), prev = strip->find<rt::MovieClip>("prevTab");
    const auto text = strip->find<rt::TextField>("page");
    NewPageNavigation pages(std::make_unique<KVNButton>(next), std::make_unique<KVNButton>(prev), text);
    std::vector<int> turned;
    pages.setNextHandler([&] { turned.push_back(pages.currentPage()); });
    // Pages reached by going back are noted as negative numbers, so the list shows the direction
    // as well.
    pages.setPrevHandler([&] { turned.push_back(-pages.currentPage()); });
    pages.activate(1, 3);
    tap(*prev);
    // From page 1 the first tap on prev does nothing. Of three taps on next only two count, to 2
    // and 3, and the last prev gives -2.
    for (int i = 0; i < 3; ++i) tap(*next);
    tap(*prev);
    EXPECT_THAT(turned, ElementsAre(2, 3, -2));
    EXPECT_EQ(text->text(), "2/3");

    // Page 5 lies past the end, and the current page comes out as the last one, 3.
    pages.setCurrentPage(5);
    pages.setTotalPages(3);
    EXPECT_EQ(pages.currentPage(), 3);
    // With no page or just one there is nowhere to turn, so both buttons are disabled.
    for (const int total : {0, 1}) {
        pages.activate(1, total);
        EXPECT_EQ(next->currentLabel() + prev->currentLabel(), "disableddisabled");
    }
    pages.setButtonsVisibility(false);
    EXPECT_FALSE(next->visible() || prev->visible());
}
