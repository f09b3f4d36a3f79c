/*
 * Checks how a strip of rewards and the collection pop-up fill in their clips. The tests take a
 * clip from the library or parse one from inline SVG, activate a component on it and read labels,
 * texts and visibility back by path. The strip fills in its texts when it comes onto the stage, so
 * the order of activate(), addChild() and deactivate() is part of what is tested.
 */
#include "game/Components/RewardsComp/Rewards.h"
#include "PlayerFixture.h"
#include "game/Application/AppKernel.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Collections/Data/CollectionData.h"
#include "game/Components/CollectionComp/CollectionPopup.h"
#include "runtime/clips/ClipLibrary.h"
#include "runtime/display/Stage.h"
#include "runtime/display/TextField.h"

namespace {

using namespace game;

class RewardsTest : public PlayerTest {
protected:
    RewardsTest()
    {
        runtime.clips = std::make_shared<rt::ClipLibrary>("world/symbols");
        login();
        ConfigurationManager::setDevice("google");
        Symbols::init();
    }
    // Runs before the stage and the base fixture go, so the kernel is reset while they still
    // exist.
    ~RewardsTest() override { AppKernel::reset(); }

    static std::string text(const rt::DisplayObjectContainer& clip, const std::string& path)
    {
        return clip.find<rt::TextField>(path)->text();
    }

    std::shared_ptr<rt::Stage> stage = std::make_shared<rt::Stage>(1024, 768);
};

TEST_F(RewardsTest, AStripShowsWhatThereIs)
{
    const auto strip = runtime.clips->create("parts/RewardStrip");
    Rewards rewards(strip);
    // The 10 is added to the currency: 50.9 and 10 show as 60, the fraction dropped. The axe uses
    // the slot's item half instead of its resource half.
    rewards.activate({ItemCount::createItemCount("currency", 50.9), ItemCount::createItemCount("axe", 2)}, 10);
    EXPECT_EQ(text(*strip, "reward0.resource.rewardCount"), "250"); // as drawn: not on the stage yet
    stage->addChild(strip);
    EXPECT_EQ(text(*strip, "reward0.resource.rewardCount"), "60");
    EXPECT_EQ(strip->find<rt::MovieClip>("reward0.resource.itemIcon")->currentLabel(), "currency");
    EXPECT_FALSE(strip->find("reward0.item")->visible());
    EXPECT_EQ(text(*strip, "reward1.itemName"), "Axe");
    EXPECT_FALSE(strip->find("reward1.resource")->visible());
    EXPECT_TRUE(strip->find("reward1.item")->visible());
    EXPECT_TRUE(strip->find("reward1.item.imageLocator.image"));
    EXPECT_FALSE(strip->find("reward2")->visible());

    rewards.deactivate();
    // An empty list hides the strip as a whole, while the slot's own flag stays visible.
    rewards.activate({});
    EXPECT_FALSE(strip->visible());
    EXPECT_TRUE(strip->find("reward0")->visible());
}

TEST_F(RewardsTest, AStripClosedBeforeItIsShownStaysAsItWas)
{
    const auto strip = runtime.clips->create("parts/RewardStrip");
    Rewards rewards(strip);
    rewards.activate({ItemCount::createItemCount("currency", 5)});
    // Closing cancels the filling that addChild() would have set off, so the drawn 250 stays.
    rewards.deactivate();
    stage->addChild(strip);
    EXPECT_EQ(text(*strip, "reward0.resource.rewardCount"), "250");
}

TEST_F(RewardsTest, APickedPieceIsCountedIntoItsCollection)
{
    std::string pieces;
    for (int i = 0; i < 5; ++i)
        pieces += "<g data-name='setItem" + std::to_string(i) +
                  "' data-stop='all'><g data-label='empty'/><g data-label='full'/><g id='imageContainer'/>"
                  "<g id='countContainer'><text id='itemCount' data-field='40 20'>-</text></g></g>";
    // Showing stops at frame 10 and hiding at frame 20, so twelve frames play either half to its
    // end.
    const auto clip = std::make_shared<rt::MovieClip>(runtime.clips->parse(
        rt::asBytes("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 9 9' data-frames='20' data-stop='10 20' "
                    "data-labels='1 show, 11 hide' data-events='10 ShowAnimationDone, 20 HideAnimationDone'>"
                    "<g id='popup'><g id='title'><text id='titleTF' data-field='99 20'>-</text></g>" +
                    pieces + "</g></svg>"),
        "popup"));
    stage->addChild(clip);
    // The list's own displayName is used for the axe, and the category comes from the code, not
    // from this JSON.
    const CollectionData stars(rt::Json::parse(R"({"collectionId": "stars", "displayName": "Stars", "list": [
        {"itemId": "axe", "displayName": "A star"}, {"itemId": "both"}]})"));
    EXPECT_FALSE(stars.isComplete());
    EXPECT_EQ(stars.collectionItemsList()[0].displayName(), "A star");
    EXPECT_EQ(stars.collectionItemsList()[0].category(), "Collections");

    Core::inventory()->setItemCount("axe", 1);
    CollectionPopup popup(clip);
    popup.activate(stars, 0);
    const auto piece = clip->find<rt::MovieClip>("popup.setItem0");
    EXPECT_EQ(piece->currentLabel(), "empty");
    // The piece starts as empty though one axe is already owned, and turns full within this wait.
    run(810);
    EXPECT_EQ(piece->currentLabel(), "full");
    EXPECT_EQ(text(*piece, "countContainer.itemCount"), "1");

    const auto frames = [&](int count) {
        while (count-- > 0) stage->runFrame();
    };
    frames(12);
    // Still open after 3990, closing within the next 20; the frames after each wait would finish a
    // hiding that had begun.
    run(3990);
    frames(12);
    EXPECT_TRUE(clip->visible());
    run(20);
    frames(12);
    EXPECT_FALSE(clip->visible());
}

} // namespace
