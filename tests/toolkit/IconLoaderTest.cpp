/*
 * Checks which address an icon is loaded from for each kind of item, and how the picture is placed
 * in its container. The constructor writes the symbols, gives a fake server an answer and puts an
 * "imageSize" shape into the container. A loader then asks for its picture, run() lets the answer
 * arrive, and the picture ends up in a child named "image". Other tests cover answers that come
 * late, fail, or arrive after an owner has gone.
 */
#include "link/LinkFixture.h"

#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/CharacterCustomization/Data/ClothingItemData.h"
#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Backend/Items/Data/ItemTile.h"
#include "game/Backend/Items/Data/RealMoneyStoreItem.h"
#include "game/Components/IconLoaderComp/IconLoader.h"
#include "runtime/clips/ClipLibrary.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/MovieClip.h"

using namespace game;
using testing::ElementsAre;

class IconLoaderTest : public LinkTest {
protected:
    IconLoaderTest()
    {
        write("LoadingSymbol.svg", rect(-8, -8, 16, 16));
        write("RewardsSymbol.svg",
              svg("<g id='imageContainer'><g id='imageSize'><g id='itemIcon' data-stop='all' data-labels='1 axe, 2 XP'>"
                  "<rect width='40' height='20'/></g></g></g>"));
        // The clip library has to be in place before setDevice(), which sets up the symbols from
        // it.
        runtime.clips = std::make_shared<rt::ClipLibrary>(folder);
        setDevice("google");
        // Reads the member at the time of the request, so a test can change the picture between
        // two loads.
        http->answer = [this](const rt::HttpRequest&) { return picture; };
        auto size = std::make_shared<rt::Shape>();
        size->name = "imageSize";
        size->drawRect({0, 0, 50, 100}, 0);
        container->addChild(size);
        container->setScale(0.5);
    }
    static void setDevice(const char* device)
    {
        ConfigurationManager::setDevice(device);
        Symbols::init();
    }
    static std::string svg(const std::string& content)
    {
        return "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 9 9'>" + content + "</svg>";
    }
    static std::string rect(double x, double y, double width, double height)
    {
        std::ostringstream text;
        text << "<rect x='" << x << "' y='" << y << "' width='" << width << "' height='" << height << "'/>";
        return svg(text.str());
    }
    static rt::Json json(const std::string& text) { return rt::Json::parse(text); }

    // Loads the icon and returns the address it came from.
    std::string load(const IconData& icon)
    {
        http->requests.clear();
        loader.emplace(container, icon, nullptr, [this] { ++presented; });
        run();
        const auto urls = http->urls();
        if (urls.empty()) return "";
        return urls.front().substr(std::string("http://cdn/assets/").size());
    }
    // Measured in the container's own coordinates, so its scale of 0.5 does not halve the result.
    rt::Rect shown() const { return container->getChildByName("image")->getBounds(container.get()); }

    std::shared_ptr<rt::MovieClip> container = std::make_shared<rt::MovieClip>();
    std::string picture = rect(0, 0, 50, 80);
    std::optional<IconLoader> loader;
    int presented = 0;
};

TEST_F(IconLoaderTest, aLateIconLeavesTheNextOneInPlace)
{
    // Answers wait until they are released by name, which lets the later request finish first.
    http->holding = true;
    const ItemData slow("slow", json(R"({"category":"Tools"})")), next("next", json(R"({"category":"Tools"})"));
    const IconLoader first(container, &slow);
    const IconLoader second(container, &next);
    run();
    http->release("next");
    run();
    // The older picture arrives when the container already belongs to the second loader. It must
    // neither replace that picture nor count as loaded.
    http->release("slow");
    run();
    ASSERT_NE(second.mc(), nullptr);
    EXPECT_EQ(second.mc()->parent(), container->getChildByName("image").get());
    EXPECT_EQ(first.mc(), nullptr);
}

TEST_F(IconLoaderTest, eachKindOfItemHasItsPictureAndPlace)
{
    const ItemData tool("axe", json(R"({"category":"Tools","swf":"axe2"})"));
    const ItemData plain("saw", json(R"({"category":"Tools"})"));
    const ItemData friendly("@neighbour@", json(R"({"category":"Dummies"})"));
    const ItemTile tile("grass", json(R"({"category":"Tiles"})"));
    // The "swf" entry comes before the item's own name, which serves when there is none. The
    // rewards symbol also has a frame called "axe", yet this tool is fetched.
    EXPECT_EQ(load(&tool), "Items/Tools/axe2.svg");
    // The picture of 50 by 80 grows by 1.25 until its longer side is 100, which gives 62.5 by 100,
    // placed from the corner.
    EXPECT_EQ(shown(), (rt::Rect{0, 0, 62.5, 100}));
    EXPECT_EQ(loader->mc()->parent(), container->getChildByName("image").get());
    EXPECT_FALSE(container->find("imageSize")->visible());
    EXPECT_EQ(load(&plain), "Items/Tools/saw.svg");
    // The leading @ is dropped from the name and the closing one stays.
    EXPECT_EQ(load(&friendly), "Items/Dummies/neighbour@.svg");
    const ItemData named("@neighbour@", json(R"({"category":"Dummies","swf":"friend"})"));
    EXPECT_EQ(load(&named), "Items/Dummies/friend.svg");
    EXPECT_EQ(load(&tile), "Items/Tiles/grass.svg");
    // Tiles lie around the origin and are not enlarged, hence -25 and -40 for 50 by 80.
    EXPECT_EQ(shown(), (rt::Rect{-25, -40, 50, 80})) << "small ones keep their size";
    picture = rect(0, 0, 400, 100);
    const ItemTile wide("sand", json(R"({"category":"Tiles"})"));
    load(&wide);
    // A tile that is too big does shrink: 400 by 100 at a quarter is 100 by 25, again around the
    // origin.
    EXPECT_EQ(shown(), (rt::Rect{-50, -12.5, 100, 25}));
    EXPECT_EQ(presented, 6);
    // Six loads leave the size shape and a single image, so each new icon takes the place of the
    // former.
    EXPECT_EQ(container->numChildren(), 2);

    // Map thumbs have a variant for each device, while building pictures use the large one on
    // phones too.
    for (const auto& [device, suffix] : {std::pair{"google", ""}, {"googleHD", ".HD"}, {"googlephone", ".phone"}}) {
        setDevice(device);
        const std::string clip = std::string(suffix) + ".svg", large = *suffix ? ".HD" : "";
        EXPECT_EQ(load(IconData::mapThumb("Vesk_Bakery")), "Icons/MapThumbs/Vesk_Bakery" + clip);
        const ItemBuilding building("mill", json(R"({"visualType":"mill"})"));
        EXPECT_EQ(IconData(&building).path, "Items/Room/Store/mill_e.thumbnail" + large + ".png");
    }
    const ClothingItemData hat("hat", json(R"({"vantrelType":"HEAD","isMaleItem":true})"));
    EXPECT_EQ(IconData(&hat).path, "Icons/Clothes/HEAD_M_hat.png");
    const RealMoneyStoreItem coins("coins", json(R"({"thumbnail":"pile.png"})"));
    EXPECT_EQ(IconData(&coins).path, "Icons/HardCurrency/pile.png");
}

TEST_F(IconLoaderTest, specialItemsAreDrawnAtOnce)
{
    const ItemData item("XP", json(R"({"category":"Dummies"})"));
    loader.emplace(container, &item, nullptr, [this] { ++presented; });
    // There is no run() before this check: the icon comes from the rewards symbol, without waiting
    // for an answer.
    EXPECT_EQ(presented, 1);
    EXPECT_EQ(container->find<rt::MovieClip>("image")->children().front(), loader->mc());
    const auto reward = std::dynamic_pointer_cast<rt::MovieClip>(loader->mc());
    EXPECT_EQ(reward->find<rt::MovieClip>("imageContainer.imageSize.itemIcon")->currentLabel(), "XP");
    // The frame of 40 by 20 grows by 2.5 to 100 by 50.
    EXPECT_EQ(shown(), (rt::Rect{0, 0, 100, 50}));
}

TEST_F(IconLoaderTest, chapterPicturesTakeTheWholeContainer)
{
    // The inner picture is 30 wide and the shape next to it 90, so the result shows which of the
    // two was taken.
    picture =
        svg("<g id='mainSymbol'><g id='image'><rect width='30' height='30'/></g><rect width='90' height='90'/></g>");
    EXPECT_EQ(load(ChapterImageData{"mist"}), "Icons/Chapters/mist.svg");
    // The size shape has gone too, unlike with items, where it is kept and hidden.
    EXPECT_EQ(container->numChildren(), 1);
    EXPECT_EQ(shown(), (rt::Rect{-15, -15, 30, 30})) << "only the inner picture";
    EXPECT_EQ(load(NarratorItemData{"Greta"}), "Narrators/Greta.svg");
}

TEST_F(IconLoaderTest, theLoadingSymbolStaysWithoutAPicture)
{
    const ItemData item("axe", json(R"({"category":"Tools"})"));
    const rt::Rect symbol{-50, -50, 100, 100};
    // The cast tells the compiler which kind of pointer the null is. Without an item nothing is
    // added, so the size shape stays alone.
    IconLoader(container, static_cast<const ItemData*>(nullptr));
    EXPECT_EQ(container->numChildren(), 1);
    // The request fails, and the symbol of 16 by 16 remains, enlarged to 100 by 100 around the
    // origin.
    http->answer = [](const auto&) { return std::nullopt; };
    load(&item);
    EXPECT_EQ(shown(), symbol);

    http->answer = [this](const auto&) { return picture; };
    // The picture does arrive this time, but the last function answers false, so it is not put in
    // place and the callback is not called.
    IconLoader(
        container, &item, nullptr, [this] { ++presented; }, [] { return false; });
    run();
    EXPECT_EQ(shown(), symbol);
    {
        // The listener dies at the end of this block, before run() brings the answer, and the
        // callback must then stay silent.
        const Listener gone;
        IconLoader(container, &item, &gone, [this] { ++presented; });
    }
    run();
    EXPECT_EQ(presented, 0);
    IconLoader(container, &item);
    // The fixture lets go of its container while a picture is still on the way, and the answer has
    // to cope with that.
    container.reset();
    run();
}
