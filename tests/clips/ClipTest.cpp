/*
 * Checks how SVG text becomes movie clips with children, frames, masks, bounds and drawings. Tests
 * either parse markup directly with make() or write files into a folder and ask the library for a
 * symbol by name, then look at the tree or at pixels painted by CpuPainter. The two ways fail
 * differently: parse() throws with file name and message, while create() returns an empty pointer.
 * Log lines are gathered in a string, so that tests can also demand silence.
 */
#include "FolderFixture.h"

#include "runtime/clips/ClipLibrary.h"
#include "runtime/clips/CpuPainter.h"
#include "runtime/display/TextField.h"
#include "runtime/loop/Log.h"

#include <gmock/gmock.h>

#include <set>

using namespace rt;
using testing::HasSubstr;

namespace {

// The view box is as large as the image in colorAt(), so one unit is one pixel. Extra attributes
// go to the root element.
std::string svg(const std::string& content, const std::string& attributes = "")
{
    return "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 100 50' " + attributes + ">" + content + "</svg>";
}

class ClipTest : public FolderTest {
protected:
    ClipTest()
    {
        setLogSink([this](std::string_view line) { logged += line; });
    }
    // The sink refers to this object and must be gone before the string it writes to.
    ~ClipTest() override { setLogSink(nullptr); }

    std::shared_ptr<MovieClip> make(const std::string& content, const std::string& attributes = "")
    {
        // The markup itself needs no file, but references in it are still looked up among the
        // library's symbols.
        return std::make_shared<MovieClip>(library.parse(asBytes(svg(content, attributes)), "Made.svg"));
    }
    ClipLibrary library{folder};
    std::string logged;
};

// 0xRRGGBB, or -1 where nothing is
int colorAt(const MovieClip& clip, int x, int y)
{
    // Starts out clear, so an alpha of 0 means that nothing was painted there.
    Image image(100, 50);
    CpuPainter painter(image);
    clip.paint(painter, {}, {});
    const std::uint8_t* p = &image.pixels[(std::size_t(y) * 100 + x) * 4];
    return p[3] == 0 ? -1 : p[0] << 16 | p[1] << 8 | p[2];
}

} // namespace

TEST_F(ClipTest, namesMakeChildrenAndNeighboursMergeIntoOneDrawing)
{
    const auto clip =
        make("<rect width='10' height='10' fill='#f00'/><circle cx='5' cy='20' r='5'/>"
             "<g transform='translate(20 0) scale(2)' opacity='.5' fill='#0000ff'>"
             "  <rect width='2' height='2'/>"
             "  <g id='box' transform='translate(5 5)'><g data-name='inner'><rect width='4' height='3'/></g></g>"
             "</g>"
             "<rect id='bar' x='60' y='10' width='30' height='5' fill='#0f0' display='none'/>");
    // The three are the merged drawing, box and bar. The group without a name makes no child; its
    // transform, opacity and colour pass to what lies in it.
    ASSERT_EQ(clip->numChildren(), 3);
    const auto box = clip->find<MovieClip>("box");
    ASSERT_TRUE(box && clip->find("box.inner"));
    // 20 from the outer group plus 5 scaled by 2.
    EXPECT_EQ(box->x(), 30);
    EXPECT_EQ(box->scaleX(), 2);
    EXPECT_EQ(box->alpha(), 0.5);
    // The rectangle is 4 wide and scaled by 2.
    EXPECT_EQ(box->width(), 8);
    const auto bar = clip->getChildByName("bar");
    // The rectangle's own x becomes the child's position.
    EXPECT_EQ(bar->x(), 60); // so that setting its width leaves its left end in place
    EXPECT_FALSE(bar->visible());
    EXPECT_EQ(colorAt(*clip, 5, 5), 0xff0000);
    // The box covers x 30 to 38 and y 10 to 16 in the clip, and its blue comes from the group
    // around it.
    EXPECT_EQ(colorAt(*clip, 35, 15), 0x0000ff) << "inherited colour";
    EXPECT_EQ(colorAt(*clip, 62, 12), -1);
}

TEST_F(ClipTest, aClipFollowsTheFramesOfTheOneItLiesIn)
{
    // Labels give names to frames 1, 2 and 4 of the inner clip.
    write("Inner.svg", svg("<rect width='9' height='9'/>", "data-stop='all' data-labels='1 idle, 2 busy, 4 done'"));
    const auto clip =
        make("<image id='inner' href='Inner.svg' data-show='1 done, 3 busy'/><rect width='9' height='9'/>",
             "data-frames='4'");
    const auto inner = clip->find<MovieClip>("inner");
    std::string shown;
    // Frames 2 and 4 have no entry of their own in data-show and keep the label chosen before
    // them. Going back to 1 must choose done again.
    for (const int frame : {1, 2, 3, 4, 1}) {
        clip->gotoAndStop(frame);
        shown += inner->currentLabel() + " ";
    }
    EXPECT_EQ(shown, "done done busy busy done ");
    // A label that the inner clip doesn't have is refused while parsing, not when the frame is
    // reached.
    EXPECT_THROW(make("<image href='Inner.svg' data-show='1 nothing'/>"), std::runtime_error);
}

TEST_F(ClipTest, sizesCountLinesAndClearShapesAndClicksMeetThem)
{
    const auto clip =
        make("<g id='line'><path d='M10 10L30 10' stroke='#000' stroke-width='4'/></g>"
             "<g id='windowSizeRef'><rect width='80' height='40' fill-opacity='0'/></g>"
             "<g id='ring'><circle cx='20' cy='20' r='15' fill='none' stroke='#000' stroke-width='2'/></g>");
    // The stroke of 4 reaches 2 above and 2 below y 10, and adds nothing at the ends.
    EXPECT_EQ(clip->find("line")->localBounds(), (Rect{10, 8, 20, 4}));
    // A wholly clear fill still counts for size and for clicks, so such a rectangle can serve as a
    // measure.
    EXPECT_EQ(clip->find("windowSizeRef")->localBounds(), (Rect{0, 0, 80, 40}));
    EXPECT_TRUE(clip->find("windowSizeRef")->hitTest({70, 30}));
    // The ring's line runs through y 5, its centre 20 less the radius 15. Its middle has no fill
    // at all and therefore isn't hit, unlike the clear rectangle.
    EXPECT_TRUE(clip->find("ring")->hitTest({20, 5}));
    EXPECT_FALSE(clip->find("ring")->hitTest({20, 20}));
}

TEST_F(ClipTest, statesShowTheirOwnChildren)
{
    // The labelled groups take frames 1 and 2 in their order, and '3-' means from frame 3 to the
    // end. display='none' on the second state doesn't hide it once its frame is shown.
    const auto clip =
        make("<g data-label='idle'><rect width='10' height='10' fill='#f00'/></g>"
             "<g data-label='ready' display='none'><g id='badge'><rect width='10' height='10' fill='#0f0'/></g></g>"
             "<g data-frame='3-'><rect width='10' height='10' fill='#00f'/></g><g id='always'/>",
             "data-stop='all' data-frames='5' data-events='2 Ready'");
    EXPECT_EQ(clip->totalFrames(), 5);
    EXPECT_FALSE(clip->isPlaying());
    EXPECT_EQ(colorAt(*clip, 5, 5), 0xff0000);
    // Children of a state that isn't shown can't be found, so code has to go to the frame before
    // it looks for them.
    EXPECT_FALSE(clip->find("badge"));
    clip->gotoAndStop("ready");
    EXPECT_EQ(clip->currentFrame(), 2);
    ASSERT_TRUE(clip->find("badge"));
    EXPECT_EQ(colorAt(*clip, 5, 5), 0x00ff00);
    // The last frame still belongs to '3-'.
    clip->gotoAndStop(5);
    EXPECT_EQ(colorAt(*clip, 5, 5), 0x0000ff);
    EXPECT_TRUE(clip->find("always"));
    EXPECT_EQ(clip->definition().frameEvents.at(2), "Ready");
}

TEST_F(ClipTest, keysMoveAChildAwayFromItsPlace)
{
    // Key values are relative to the child's own place, and what a key doesn't mention is back at
    // its normal value. The highest key gives the clip its 8 frames.
    const auto clip =
        make("<g id='a' transform='translate(50 20)' data-keys='1 x=-40 alpha=0; 5 hold; 7 scale=2; 8 rotate=90'>"
             "<rect width='4' height='4'/></g>");
    const auto child = clip->find("a");
    EXPECT_EQ(clip->totalFrames(), 8);
    // 50 less 40.
    EXPECT_EQ(child->x(), 10);
    EXPECT_EQ(child->alpha(), 0);
    clip->gotoAndStop(3);
    // Frame 3 is halfway between keys 1 and 5: 20 of the 40 are left, and alpha has reached one
    // half.
    EXPECT_EQ(child->x(), 30);
    EXPECT_EQ(child->alpha(), 0.5);
    clip->gotoAndStop(6);
    EXPECT_EQ(child->x(), 50);
    // hold keeps the values of frame 5 until the next key; without it, the scale would already be
    // 1.5 here.
    EXPECT_EQ(child->scaleX(), 1);
    clip->gotoAndStop(7);
    EXPECT_EQ(child->scaleX(), 2);
    clip->gotoAndStop(8);
    EXPECT_NEAR(child->rotation(), 90, 1e-9);
    EXPECT_EQ(child->x(), 50);
}

TEST_F(ClipTest, masksHideTheNextElementOutsideThem)
{
    // The mask lets x 10 to 20 through. It covers the next element with its named children, but
    // not the one after that.
    const auto clip = make("<rect data-mask='next' x='10' width='10' height='50'/>"
                           "<g><rect width='100' height='20' fill='#f00'/><g id='named'><rect y='20' width='100' "
                           "height='20' fill='#0f0'/></g></g>"
                           "<rect y='40' width='100' height='10' fill='#00f'/>");
    EXPECT_EQ(colorAt(*clip, 15, 10), 0xff0000);
    EXPECT_EQ(colorAt(*clip, 25, 10), -1);
    EXPECT_EQ(colorAt(*clip, 15, 30), 0x00ff00);
    EXPECT_EQ(colorAt(*clip, 25, 30), -1);
    // Outside the mask's strip, yet visible, because the mask has ended.
    EXPECT_EQ(colorAt(*clip, 25, 45), 0x0000ff);
}

TEST_F(ClipTest, symbolsPlaceOtherSymbols)
{
    // Two labels without content make two frames, and everything outside them is shown on both.
    // The grid marks the middle part that may be stretched.
    write("parts/Button.svg", svg("<rect width='100' height='50' fill='#f00'/>"
                                  "<g data-label='up'/><g data-label='down'/>"
                                  "<g id='label'><text id='labelTF' data-field='80 20' x='10' y='20'>OK</text></g>",
                                  "data-stop='all' data-grid='10 10 80 30'"));
    write("Window.svg", svg("<image id='small' href='parts/Button.svg' x='10' y='5' width='50' height='25'/>"
                            "<image id='wide' href='parts/Button.svg' data-text='Kaufen' data-show='down'"
                            " width='200' height='50' preserveAspectRatio='none'/>"));
    const auto window = library.create("Window");
    ASSERT_TRUE(window) << logged;
    const auto small = window->find<MovieClip>("small"), wide = window->find<MovieClip>("wide");
    EXPECT_EQ(small->x(), 10);
    // Placed at 50 of its 100 units, it is simply scaled by a half.
    EXPECT_EQ(small->scaleX(), 0.5);
    EXPECT_EQ(small->find<TextField>("label.labelTF")->text(), "OK");
    EXPECT_EQ(wide->currentLabel(), "down");
    // Stretched to 200 by its grid, so the scale stays 1 while the width doubles.
    EXPECT_EQ(wide->scaleX(), 1);
    EXPECT_EQ(wide->width(), 200);
    // data-text changes the label of this placement only; the small button keeps its OK.
    EXPECT_EQ(wide->find<TextField>("label.labelTF")->text(), "Kaufen");
    // Each call makes a new clip, so changes to one window don't reach another.
    EXPECT_NE(library.create("Window"), window);
}

TEST_F(ClipTest, highDefinitionIsDoubleSizeAtScaleOne)
{
    write("A.svg", svg("<g id='box' transform='translate(10 5)'><rect width='20' height='10'/></g>"
                       "<text id='t' data-field='50 20' x='0' y='20' font-size='10'>a</text>"));
    write("B_HD.svg", svg("<g id='own'/>"));
    write("B.svg", svg(""));
    const auto plain = library.create("A"), large = library.create("A_HD");
    const auto box = large->find("box");
    // There is no file for A_HD, so it is made from A with all measures doubled. The box keeps
    // scale 1, and its bounds grow from 20 x 10 to 40 x 20.
    EXPECT_EQ(box->x(), 20);
    EXPECT_EQ(box->scaleX(), 1);
    EXPECT_EQ(box->localBounds(), (Rect{0, 0, 40, 20}));
    EXPECT_EQ(large->find<TextField>("t")->textFormat().size, 20);
    // Glyph widths needn't double exactly, hence the tolerance.
    EXPECT_NEAR(large->find<TextField>("t")->textWidth(), 2 * plain->find<TextField>("t")->textWidth(), 0.1);
    // A file of its own goes before the doubled one: only B_HD.svg contains this child.
    EXPECT_TRUE(library.create("B_HD")->find("own"));
    EXPECT_TRUE(library.create("A_phone"));
    EXPECT_FALSE(library.create("None_HD"));
    // A name that leads out of the folder finds nothing, just like an unknown one, and neither is
    // logged.
    EXPECT_FALSE(library.create("../A"));
    EXPECT_EQ(logged, "");
}

// What shows the same part of a clip is rasterised once.
TEST_F(ClipTest, windowsShareTheDrawingsOfTheirPartsAlsoInHighDefinition)
{
    struct Listener : CpuPainter {
        using CpuPainter::CpuPainter;
        // Paints nothing and notes only which drawings are asked for. The set keeps a repeated id
        // once.
        void draw(const std::shared_ptr<const Drawing>& drawing, const Rect&, const Matrix2D&,
                  const ColorTransform&) override
        {
            drawn.insert(drawing->id());
        }
        std::set<std::uint64_t> drawn;
    };
    write("Button.svg", svg("<rect width='20' height='10'/>"));
    write("Shop.svg", svg("<image id='a' href='Button.svg'/><image id='b' href='Button.svg' x='30'/>"));
    // The same button at half size; the placement alone must not lead to a drawing of its own.
    write("Map.svg", svg("<image id='a' href='Button.svg' width='50' height='25'/>"));
    for (const char* variant : {"", "_HD", "_phone"}) {
        Image image(100, 50);
        // A new listener for each variant, since drawings are shared within a variant and not
        // necessarily between them.
        Listener painter(image);
        for (const char* window : {"Shop", "Map"})
            library.create(std::string(window) + variant)->paint(painter, {}, {});
        // Three placements in two windows come to a single drawing.
        EXPECT_EQ(painter.drawn.size(), 1) << variant;
    }
}

TEST_F(ClipTest, badFilesAreRefusedWithNameAndPlace)
{
    std::string deep, many, uses = "<defs><g id='u0'><rect width='1' height='1'/></g>";
    for (int i = 0; i < 5000; ++i) deep += "<g>";
    for (int i = 0; i < 30000; ++i) many += "<g/>";
    // Each group uses the one before it twice, so u29 would stand for 2^29, or about 537 million,
    // rectangles in a file of a few kilobytes.
    for (int i = 1; i < 30; ++i) {
        const std::string use = "<use href='#u" + std::to_string(i - 1) + "'/>";
        uses += "<g id='u" + std::to_string(i) + "'>" + use + use + "</g>";
    }
    // The message is a part that the error must contain: the file, the line, or the word that is
    // at fault.
    const struct {
        std::string file;
        const char* message;
    } cases[] = {
        {"", "Bad.svg"},
        {"<html/>", "Bad.svg"},
        {svg("<g>").substr(0, 90), "Bad.svg, line 1"},
        {svg(deep), "Bad.svg"},
        {svg(many), "Bad.svg"},
        {svg(uses + "</defs>\n<use href='#u29'/>"), "Bad.svg"},
        {"<!DOCTYPE svg [<!ENTITY a 'aaaaaaaa'><!ENTITY b '&a;&a;&a;'>]>" +
             svg("<rect width='&b;' height='2' transform='&b;'/><g id='x' transform='&b;'/>"),
         "Bad.svg"},
        {svg("\n<image href='http://example.com/a.png'/>"), "Bad.svg, line 2"},
        {svg("<image href='None.svg'/>"), "no symbol 'None'"},
        {svg("<use href='file:///etc/passwd#a'/>"), "outside the file"},
        {svg("<rect style='fill:url(http://example.com/#a)'/>"), "outside the file"},
        {svg("<rect fill='url('/>"), "outside the file"},
        {svg("<style>@import 'a.css'</style>"), "outside"},
        {svg("<rect width='1e9' height='1'/>"), "reaches further"},
        {svg("<text id='a'>b</text>"), "data-field"},
        {svg("<g id='a' data-keys='5 x=1; 2'/>"), "order"},
        {svg("<g data-frame='999999999'/>"), "frames"},
        {svg("<g data-label='a'/><g data-label='a'/>"), "'a' stands on two frames"},
        {svg("<g id='a' transform='spin(3)'/>"), "spin"},
    };
    for (const auto& [file, message] : cases) {
        // Written out instead of EXPECT_THROW because the text of the error matters too. Inputs
        // are shown shortened, as some have many thousands of characters.
        try {
            library.parse(asBytes(file), "Bad.svg");
            ADD_FAILURE() << "accepted: " << file.substr(0, 300);
        } catch (const std::runtime_error& error) {
            EXPECT_THAT(error.what(), HasSubstr(message)) << file.substr(0, 300);
        }
    }
}

TEST_F(ClipTest, symbolsThatContainThemselvesOrTooMuchAreAbsent)
{
    write("A.svg", svg("<image href='B.svg'/>"));
    write("B.svg", svg("<image href='A.svg'/>"));
    // Each file is valid by itself; the circle shows only when the references are followed.
    EXPECT_FALSE(library.create("A"));
    EXPECT_THAT(logged, HasSubstr("contains itself"));

    write("T0.svg", svg("<rect width='1' height='1'/>"));
    // Each level holds the one below five times: T4 comes to 625 rectangles, T11 would come to
    // almost 49 million.
    for (int i = 1; i < 12; ++i) {
        const std::string below = "<image href='T" + std::to_string(i - 1) + ".svg'/>";
        write("T" + std::to_string(i) + ".svg", svg(below + below + below + below + below));
    }
    EXPECT_TRUE(library.create("T4"));
    EXPECT_FALSE(library.create("T11"));
    EXPECT_THAT(logged, HasSubstr("more children"));
}

TEST_F(ClipTest, allSymbolsOfTheWorldAreUsable)
{
    ClipLibrary world("world/symbols");
    int count = 0;
    for (const std::string& file : listFiles("world/symbols", true)) {
        if (!file.ends_with(".svg")) continue;
        // The last four characters, ".svg", are taken off, as create() expects the name without
        // them.
        EXPECT_TRUE(world.create(file.substr(0, file.size() - 4))) << file;
        ++count;
    }
    // Without this the test would also pass on an empty folder.
    EXPECT_GT(count, 5);
    EXPECT_EQ(logged, "");
}
