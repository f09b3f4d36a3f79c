#include "ToolkitFixture.h"
#include "game/Components/Tooltips/FacebookPortraitHelper.h"
#include "game/Components/Tooltips/VisitorsNPCTooltip.h"

TEST_F(ToolkitTest, AVisitorIsLetInOrSentAway)
{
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
    indicator.setMouseOutState();
    indicator.setMouseOverState();
    tap(*indicator.mc()->find("dismissBtn"));
    EXPECT_EQ(dismissed, 1);
    EXPECT_EQ(accepted, 1);

    EXPECT_EQ(game::FacebookPortraitHelper::setAsciiName("Ruben"), "Ruben");
    EXPECT_EQ(game::FacebookPortraitHelper::setAsciiName("Jörg"), "Citizen");
    EXPECT_EQ(game::FacebookPortraitHelper::setAsciiName(""), "");
}
