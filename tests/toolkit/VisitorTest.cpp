/*
 * Covers what a player sees and records when visiting neighbours: the tooltip that lets a visitor
 * in or sends them away, the list of actions on buildings, and the bar of action points. The tests
 * with clips load the real symbols, so they also fail when a part they look up by name is missing
 * from the drawings. The records are built from JSON and need neither stage nor runtime.
 */
#include "ToolkitFixture.h"
#include "game/Backend/Neighbours/Data/NeighborInteractionsData.h"
#include "game/Backend/Neighbours/Events/NeighboursEvents.h"
#include "game/Components/ActionPointsBalanceComp/ActionPointsBalance.h"
#include "game/Components/Tooltips/FacebookPortraitHelper.h"
#include "game/Components/Tooltips/VisitorsNPCTooltip.h"
#include "game/utils/GlobalEvents.h"

TEST_F(ToolkitTest, AVisitorIsLetInOrSentAway)
{
    // Has to come before the tooltip is made, since the library of the fixture reads the test's
    // folder. The path is relative to the working directory.
    runtime.clips = std::make_shared<rt::ClipLibrary>("world/symbols");
    game::VisitorsNPCTooltip indicator;
    int accepted = 0, dismissed = 0;
    indicator.setAcceptCB([&] { ++accepted; });
    indicator.setDismissCB([&] { ++dismissed; });
    indicator.setFBPortrait("somebody");
    indicator.mc()->setPosition(300, 300);
    stage->addChild(indicator.mc());
    EXPECT_EQ(indicator.mc()->find<rt::Sprite>("image")->numChildren(), 1);

    indicator.setMouseOverState();
    tap(*indicator.mc()->find("acceptBtn"));
    EXPECT_EQ(accepted, 1);
    // The pointer leaves and comes back between the two taps, so the buttons have to work again
    // after the tooltip was closed once.
    indicator.setMouseOutState();
    indicator.setMouseOverState();
    tap(*indicator.mc()->find("dismissBtn"));
    EXPECT_EQ(dismissed, 1);
    EXPECT_EQ(accepted, 1);

    EXPECT_EQ(game::FacebookPortraitHelper::setAsciiName("Ruben"), "Ruben");
    // One letter outside ASCII replaces the whole name, while an empty name stays empty.
    EXPECT_EQ(game::FacebookPortraitHelper::setAsciiName("Jörg"), "Citizen");
    EXPECT_EQ(game::FacebookPortraitHelper::setAsciiName(""), "");
}

TEST(NeighboursTest, TheLastActionOnABuildingCountsAndCopiesAreOneAction)
{
    using namespace game;
    // Flags come as text, number or true, and both actions concern the same building, so the
    // lookup by building has to choose between them.
    const NeighborInteractionsData help(rt::Json::parse(R"({"neighborId": "anna", "interactions": [
        {"actionId": "1", "buildingId": "mill", "actionType": "harvest", "complete": "1", "rewardable": 1},
        {"actionId": "2", "buildingId": "mill", "actionType": "accelerate", "complete": 2, "rewardable": true}]})"));
    ASSERT_EQ(help.interactionsList().size(), 2);
    const NInteractionData& first = help.interactionsList()[0];
    EXPECT_TRUE(first.complete());
    EXPECT_EQ(first.neighborId(), "anna");
    // Compares addresses: the lookup returns the entry in the list itself, and null for an unknown
    // id.
    EXPECT_EQ(help.getInteractionByActionId("1"), &first);
    EXPECT_EQ(help.getInteractionByActionId("3"), nullptr);

    // The later action on the mill is found, and it is open for accelerate although its complete
    // holds 2.
    NInteractionData last = *help.getInteractionByObjectId("mill");
    EXPECT_TRUE(last.isOpen("accelerate"));
    // Copies and clones share one state. The change made on a clone of a copy shows in the copy
    // and in the second entry of the list.
    last.clone().setRewardable(false);
    EXPECT_FALSE(last.rewardable());
    EXPECT_FALSE(help.interactionsList()[1].rewardable());

    // An empty record is allowed and gives an empty name and level 0.
    const NeighbourData nobody(rt::Json::object());
    EXPECT_EQ(nobody.neighbourDisplayName(), "");
    EXPECT_EQ(nobody.neighbourLevel(), 0);
}

TEST_F(ToolkitTest, TheBarOfActionPointsComesWithTheFirstCount)
{
    using namespace game;
    runtime.clips = std::make_shared<rt::ClipLibrary>("world/symbols");
    const auto symbol = runtime.clips->create("HUDSymbol")->find<rt::MovieClip>("uiTopRight.energyBar");
    // The bar hides its symbol when it is made and shows it once the first count arrives; a
    // request to enter a room hides it again.
    ActionPointsBalance bar(symbol);
    EXPECT_FALSE(symbol->visible());
    GlobalEvents::dispatchEvent(NeighbourActionPointsChangeEvent(NeighbourData(), 3));
    EXPECT_TRUE(symbol->visible());
    EXPECT_EQ(symbol->find<rt::TextField>("valueText")->text(), "3");
    GlobalEvents::dispatch("REQUEST_ENTER_ROOM");
    EXPECT_FALSE(symbol->visible());
}
