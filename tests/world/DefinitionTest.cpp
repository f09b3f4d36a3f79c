/*
 * Builds object and room definitions from small XML texts and checks the values they end up with.
 * The fixture parses each text, keeps the document and hands its root element to a constructor, so
 * a test states attributes on one side and results on the other. Later tests lay quest states over
 * an object and take them off again, which makes the order of calls matter there. The last test
 * leaves XML aside and parses position and cell strings.
 */
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Backend/Rooms/Events/getRoomOpenCellsEvent.h"
#include "runtime/data/Xml.h"

#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

class DefinitionTest : public testing::Test {
protected:
    DefinitionTest() { ConfigurationManager::setDevice("google"); }

    pugi::xml_node element(const std::string& text)
    {
        // A pugi node is only a handle into its document, so the document has to outlive it.
        // Keeping shared pointers means that growth of the vector moves the pointers and leaves
        // the parsed trees where they are.
        return documents.emplace_back(rt::parseXml(text, "test"))->document_element();
    }
    InteractiveObjectDesc object(const std::string& attributes, const std::string& children = "")
    {
        return {"Vesk_Bakery", element("<object id='o' " + attributes + ">" + children + "</object>")};
    }
    static std::vector<std::string> ids(const std::vector<ItemCount>& items)
    {
        std::vector<std::string> result;
        for (const ItemCount& item : items) result.push_back(item.itemId());
        return result;
    }

    std::vector<std::shared_ptr<pugi::xml_document>> documents;
};

TEST_F(DefinitionTest, StepsAndHeightComeFromOneOfTwoAttributes)
{
    // 10 health at 3 a hit takes 3.33 hits, rounded up to 4, and the steps attribute is ignored.
    // With no damage there is nothing to divide by, and steps='9' counts.
    EXPECT_EQ(object("health='10' damagePerHit='3' steps='9'").steps, 4);
    EXPECT_EQ(object("health='10' damagePerHit='0' steps='9'").steps, 9);
    // Two tiles at 42 pixels each make 84 and win over pixelHeight. An empty tileHeight counts as
    // absent, so the next case keeps its 40.
    EXPECT_EQ(object("tileHeight='2' pixelHeight='7'").pixelHeight, 84);
    EXPECT_EQ(object("tileHeight='' pixelHeight='40'").pixelHeight, 40);
}

TEST_F(DefinitionTest, AttributesReadLikeTheOldFilesNeedIt)
{
    EXPECT_TRUE(object("").shouldNPCMove);
    // The word false does not switch the flag off, while 0 does; a missing attribute leaves it on.
    EXPECT_TRUE(object("shouldNPCMove='false'").shouldNPCMove);
    EXPECT_FALSE(object("shouldNPCMove='0'").shouldNPCMove);
    EXPECT_FALSE(object("alwaysVisible='0'").alwaysVisible);
    // The fraction is cut, not rounded, and the unreadable steps value does not stop the reading
    // of xp.
    EXPECT_EQ(object("xp='3.9' steps='many'").xp, 3);
    // Hours in the file become seconds: 2 * 3600 = 7200, and half an hour below gives 1800.
    EXPECT_EQ(object("resetTime='2'").resetTime, 7200);
    EXPECT_EQ(object("").respawnTimeInSeconds(), 0);
    EXPECT_EQ(object("respawnTimeInHours='0.5'").respawnTimeInSeconds(), 1800);
    EXPECT_THAT(object("depends='a;b'").depends, ElementsAre("a", "b"));

    const auto gate = object("", "<preconditions><condition itemId='axe' count='1' removePreconditionItems='0'/>"
                                 "<condition itemId='wood' count='2'/></preconditions>");
    EXPECT_THAT(ids(gate.activityConditions), ElementsAre("axe", "wood"));
    EXPECT_FALSE(gate.needToRemovePreConditionItem("axe"));
    EXPECT_TRUE(gate.needToRemovePreConditionItem("wood"));
    // An item that is no precondition at all is answered like one without the attribute: it is to
    // be removed.
    EXPECT_TRUE(gate.needToRemovePreConditionItem("bread"));
}

TEST_F(DefinitionTest, AQuestChangesAnObjectAndGivesItBack)
{
    auto tree = object("health='10' damagePerHit='3' resetTime='2' visualType='tree' ioBaseIdleAnim='SLEEP'",
                       "<preconditions><condition itemId='axe' count='1' removePreconditionItems='0'/></preconditions>"
                       "<locations><location x='1' y='2' createType='bush'/></locations>");
    // The quest state names no preconditions, so those of the object must survive it, together
    // with the axe's flag.
    tree.setContextualState(element("<object resetTime='1' steps='1' visualType='burnt' alwaysVisible='0'>"
                                    "<costs><item id='water' count='2'/></costs></object>"));
    EXPECT_EQ(tree.steps, 1);
    EXPECT_EQ(tree.resetTime, 3600);
    EXPECT_EQ(tree.time, 3);
    EXPECT_EQ(tree.visualType, "burnt");
    EXPECT_FALSE(tree.alwaysVisible);
    EXPECT_THAT(ids(tree.activityConditions), ElementsAre("axe"));
    EXPECT_FALSE(tree.needToRemovePreConditionItem("axe"));

    // Another quest that says nothing of these.
    tree.setContextualState(element("<object/>"));
    // Steps, reset time and visibility go back to the object's own values when the new state is
    // silent about them. The costs behave differently: water from the first state is still there
    // until the reset below.
    EXPECT_EQ(tree.steps, 4);
    EXPECT_EQ(tree.resetTime, 7200);
    EXPECT_TRUE(tree.alwaysVisible);
    EXPECT_EQ(tree.ioBaseIdleAnim, "SLEEP");
    EXPECT_THAT(ids(tree.costs), ElementsAre("water"));

    tree.resetToDefaultInteractionState();
    EXPECT_EQ(tree.steps, 4);
    EXPECT_EQ(tree.visualType, "tree");
    EXPECT_THAT(tree.costs, IsEmpty());
    EXPECT_THAT(ids(tree.activityConditions), ElementsAre("axe"));
    EXPECT_EQ(tree.depletableLocations.size(), 1u);

    auto cart = object("x='5' visualType='cart'");
    // The reset must not bring back x='5', since position belongs to the running room and not to
    // the quest state.
    cart.x = 7; // the room has moved it
    cart.setContextualState(element("<object steps='2' xp='5' alwaysVisible='0'/>"));
    cart.resetToDefaultInteractionState();
    EXPECT_EQ(cart.steps, 0);
    EXPECT_EQ(cart.xp, 0);
    EXPECT_TRUE(cart.alwaysVisible);
    EXPECT_EQ(cart.x, 7);
}

TEST_F(DefinitionTest, ARoomReadsItsObjectsAndPrices)
{
    const RoomData plain(element("<room name='Vesk_Bakery'/>"));
    // Without a visualType the name stands in, and a missing openCells gives one empty text, not
    // an empty list.
    EXPECT_EQ(plain.visualType(), "Vesk_Bakery");
    EXPECT_THAT(plain.openCells(), ElementsAre(""));
    EXPECT_FALSE(plain.bossRoom());

    RoomData room(element(R"(<room name="Cave" type="boss" minLevel="-1" resetTime="2" visualType="Dark" startPosX="3"
          openCells="0x0,1x0" validateItemsLoadedList=";b">
        <interactiveObjects><object id="a" steps="1"/><object id="b"/></interactiveObjects>
        <interactiveObjects><object id="a" steps="2"/><object id="d" depletable="1" type="bush"/></interactiveObjects>
        <expansionCosts><cell id="2x0"><cost itemId="currency" basePrice="100" costFactor="0.5"/><cost itemId="axe" basePrice="1"/></cell>
        </expansionCosts></room>)"));
    EXPECT_TRUE(room.bossRoom());
    // The level is unsigned, so -1 wraps round to 4294967295, the largest 32-bit value.
    EXPECT_EQ(room.minLevel(), 4294967295u);
    EXPECT_EQ(room.resetTime(), 7200);
    // startPosY is missing in the XML and reads as 0.
    EXPECT_EQ(room.avatarStartPosTile(), rt::Point({3, 0}));
    EXPECT_EQ(room.openCells().size(), 2u);
    // The empty entry before the semicolon in ";b" is dropped.
    EXPECT_THAT(room.objectsThatMustBeLoadedPriorToJoin(), ElementsAre("b"));
    EXPECT_TRUE(room.getInteractiveObjectDesc("b")->requiredForRoom);
    // Object a appears in both blocks, and the later definition with 2 steps replaces the first.
    EXPECT_EQ(room.getInteractiveObjectDesc("a")->steps, 2);
    EXPECT_FALSE(room.getInteractiveObjectDesc("a")->requiredForRoom);
    EXPECT_EQ(room.getInteractiveObjectDesc("a")->roomName, "Cave");
    EXPECT_EQ(room.getObjectById("c"), nullptr);
    EXPECT_EQ(room.depletables().at("bush")->id, "d");
    ASSERT_EQ(room.getExpansionCostsForCell("2x0").size(), 2u);
    // Each earlier purchase adds half the base price: 100 + 3 * 0.5 * 100 = 250.
    EXPECT_EQ(room.getExpansionCostsForCell("2x0")[0].priceAfter(3), 250);
    EXPECT_THAT(room.getExpansionCostsForCell("9x9"), IsEmpty());

    // The key used for storing need not match the object's own id: the clone is found under c but
    // still calls itself b. The lookup of definitions does not see it.
    room.setObjectById("c", room.getObjectById("b")->clone());
    EXPECT_EQ(room.getObjectById("c")->id, "b");
    EXPECT_EQ(room.getInteractiveObjectDesc("c"), nullptr);
}

TEST_F(DefinitionTest, PositionsAndCellsAreTexts)
{
    for (const char* text : {"12:7:e", "12:7:e:1"})
        EXPECT_EQ(VisualExtraData::createFromString(text).toString(), "12:7:e");
    // Text that is no position gives zeros and an empty direction instead of failing.
    EXPECT_EQ(VisualExtraData::createFromString("Storage").toString(), "0:0:");
    // Coordinates are cut towards zero, so -2.2 becomes -2 where rounding down would give -3.
    EXPECT_EQ(VisualExtraData::create(3.7, -2.2, "n").toString(), "3:-2:n");

    const getRoomOpenCellsEvent cells("3x0,4x0,3x0x1", "ERROR_OK", "anna");
    // A third number in a cell is ignored, which turns 3x0x1 into a second (3,0); duplicates are
    // kept.
    EXPECT_THAT(cells.openCells(), ElementsAre(rt::Point{3, 0}, rt::Point{4, 0}, rt::Point{3, 0}));
    EXPECT_EQ(cells.username(), "anna");
    const getRoomOpenCellsEvent none("", "ERROR_OK", "anna");
    EXPECT_THAT(none.openCells(), IsEmpty());
    // With no cells the event drops the user name too, although one was passed in.
    EXPECT_EQ(none.username(), "");
}
