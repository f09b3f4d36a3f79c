/*
 * Drives a paging list through real taps on its page buttons and compares the slots with the
 * expected ids. container() builds a window with numbered slots and two buttons, the list fills
 * the slots with TestEntry objects, and shown() turns the result into a string such as "8---". The
 * shared log tells which entries were clicked and whether those made were also ended.
 */
#include "ListFixture.h"
#include "ToolkitFixture.h"

#include "game/Backend/Items/Data/ItemData.h"
#include "game/UIUtilities/KVNItemsPagingContainer.h"
#include "game/UIUtilities/Utilities.h"

using namespace game;
using testing::ElementsAre;

class PagingTest : public ToolkitTest {
protected:
    // Slots in a row, with the page buttons below.
    std::shared_ptr<rt::MovieClip> container(const std::vector<int>& slots)
    {
        std::string items;
        for (const int slot : slots) items += box("item" + std::to_string(slot), 20, 10, 25.0 * slot);
        return show("<g id='itemInventory'>" + items + "</g><g id='pageNavigation'>" + box("prevPage", 20, 10, 0, 50) +
                    box("nextPage", 20, 10, 30, 50) + "</g>");
    }
    // The ids shown, slot by slot; "-" for a hidden slot.
    std::string shown(const rt::Sprite& clip)
    {
        // Visible slots are paired with the active entries in order. A visible slot without an
        // entry makes at() throw, and an entry without a visible slot fails the count below.
        std::string all;
        const auto inventory = clip.find<rt::Sprite>("itemInventory");
        std::size_t entry = 0;
        for (const auto& slot : inventory->children())
            all += slot->visible() ? list.activeItemsList().at(entry++)->itemData().itemId() : "-";
        EXPECT_EQ(entry, list.activeItemsList().size());
        return all;
    }
    KVNItemsContainer::ItemClass entries = [this] { return std::make_unique<TestEntry>(log); };
    // The middle of nextPage, which covers x 30 to 50 and y 50 to 60; previous() taps the middle
    // of prevPage.
    void next() { tap({40, 55}); }
    void previous() { tap({10, 55}); }

    // Declared before the list, so it is destroyed after it and entries that end with the list can
    // still write here.
    EntryLog log;
    KVNItemsPagingContainer list;
};

TEST_F(PagingTest, thePageButtonsGoThroughTheList)
{
    const auto clip = container({0, 1, 2, 3});
    list.activate(clip, numbered(9), entries);
    EXPECT_EQ(shown(*clip), "0123");
    // There is no page before the first, so this changes nothing and the next step leads to 4.
    previous();
    next();
    EXPECT_EQ(shown(*clip), "4567");
    EXPECT_EQ(list.firstItemIndexInCurrentPage(), 4);
    // The second slot covers x 25 to 45, and on the page from 4 on it holds entry 5.
    tap({30, 5});
    EXPECT_THAT(log.clicks, ElementsAre("5"));
    next();
    // Already on the last page, so the second step is ignored.
    next();
    EXPECT_EQ(shown(*clip), "8---");
    previous();
    EXPECT_EQ(shown(*clip), "4567");

    list.gotoItemPage(std::string("8"));
    EXPECT_EQ(shown(*clip), "8---");
    // An unknown id is refused before the page changes.
    EXPECT_THROW(list.gotoItemPage(std::string("9")), std::invalid_argument);
    EXPECT_EQ(shown(*clip), "8---");
    list.activate(clip, numbered(9), entries, ItemObject(std::string("5")));
    EXPECT_EQ(shown(*clip), "4567");
    list.deactivate();
    // Equal only if the second activate() also ended the entries of the first. The same check
    // below shows that a closed list makes no new entries.
    EXPECT_EQ(log.deactivated, log.made);
    next();
    list.gotoItemPage(std::string("5"));
    EXPECT_EQ(log.deactivated, log.made);
    list.activate(clip, {}, entries);
    EXPECT_EQ(shown(*clip), "----");
}

TEST_F(PagingTest, aSliderMovesByOneEntry)
{
    const auto clip = container({0, 1, 2, 3});
    list.activate(clip, numbered(7), entries, {}, true);
    next();
    next();
    EXPECT_EQ(shown(*clip), "2345");
    // Seven entries in four slots can start at 3 at the latest, so of these two steps only the
    // first moves.
    next();
    next();
    EXPECT_EQ(shown(*clip), "3456");
    list.gotoItemPage(std::string("1"));
    EXPECT_EQ(shown(*clip), "1234");
    list.activate(clip, numbered(3), entries, {}, true);
    next();
    EXPECT_EQ(shown(*clip), "012-");
}

TEST_F(PagingTest, slotsEndAtTheFirstGap)
{
    // Slots count up from item0 until a number is missing. Without item2, item3 isn't a slot, so
    // the list leaves it visible while it hides the unused item1.
    const auto clip = container({0, 1, 3});
    list.activate(clip, numbered(1), entries);
    EXPECT_EQ(list.activeItemsList().size(), 1U);
    EXPECT_FALSE(clip->find("itemInventory.item1")->visible());
    EXPECT_TRUE(clip->find("itemInventory.item3")->visible());
}

TEST_F(PagingTest, anEntrysClickMayCloseTheList)
{
    list.activate(container({0, 1}), numbered(2), entries);
    // The list ends its entries while one of them is still inside its click handler, which then
    // reads its item once more.
    log.onClick = [&] { list.deactivate(); };
    tap({5, 5});
    EXPECT_EQ(log.deactivated, 2);
    EXPECT_FALSE(list.active());
}

TEST_F(PagingTest, recordsKeepTheirTypeAndId)
{
    const ItemData axe("axe", rt::Json()), saw("saw", rt::Json());
    const std::vector<const ItemData*> items{&axe, &saw};
    const auto objects = Utilities::convertItemsVectorToObjectsVector(items);
    ASSERT_EQ(objects.size(), 2U);
    EXPECT_EQ(objects[1].itemId(), "saw");
    EXPECT_EQ(objects[1].as<const ItemData>(), &saw);
    // The object remembers the exact pointer type, const included, so asking for the type without
    // const fails.
    EXPECT_THROW(objects[1].as<ItemData>(), std::bad_any_cast);
}
