/*
 * Draws clips into pictures in memory, without a window: one clip, a strip of it while it plays,
 * or a sheet of a whole folder. Each way reads the symbol, measures its area, and paints it with a
 * matrix that brings the middle of that area to the middle of a cell. The live window shares the
 * making and measuring of clips, so both show the same thing for the same settings. Unusable
 * symbols and impossible sizes end in exceptions.
 */
#include "Preview.h"

#include "runtime/Settings.h"
#include "runtime/clips/ClipLibrary.h"
#include "runtime/clips/CpuPainter.h"
#include "runtime/data/Text.h"
#include "runtime/display/Stage.h"
#include "runtime/display/TextField.h"

#include <cmath>
#include <stdexcept>

using namespace rt;

namespace {

// Holds for the whole picture, not for one cell. A sheet has rows of 220 pixels, so 37 rows, or
// 222 symbols, are the most that fit.
constexpr double LARGEST_SIDE = 8192;

void fillBackground(Image& picture, const std::string& rgb)
{
    // The picture stays as it was created. Other text has to begin with a hexadecimal number, or
    // stoul throws.
    if (rgb == "none") return;
    const auto color = static_cast<std::uint32_t>(std::stoul(rgb, nullptr, 16));
    CpuPainter(picture).fillRect({0, 0, double(picture.width), double(picture.height)}, color, 1, {}, {});
}

Image makePicture(double width, double height, const Settings& settings)
{
    // Written as a negated "is in range" so that NaN, which fails every comparison, is refused as
    // well.
    if (!(width >= 1 && height >= 1 && width <= LARGEST_SIDE && height <= LARGEST_SIDE)) {
        throw std::runtime_error("a picture of " + numberToText(width) + " x " + numberToText(height) +
                                 " pixels can't be made");
    }
    Image picture(static_cast<int>(std::ceil(width)), static_cast<int>(std::ceil(height)));
    fillBackground(picture, settings.text("background", "8fb56a"));
    return picture;
}

std::shared_ptr<const ClipDefinition> readSymbol(ClipLibrary& library, const std::string& symbolOrFile)
{
    // A name ending in .svg is read as a file from its path; anything else is looked up in the
    // library.
    if (symbolOrFile.ends_with(".svg")) {
        const auto svg = readFile(symbolOrFile);
        if (!svg) throw std::runtime_error(symbolOrFile + ": can't be read");
        return library.parse(*svg, Path(symbolOrFile).filename().string());
    }
    const auto clip = library.definition(symbolOrFile); // logs what is wrong with it
    if (!clip) throw std::runtime_error("there is no usable symbol '" + symbolOrFile + "'");
    return clip;
}

void show(MovieClip& clip, const std::string& frame)
{
    // Digits alone mean a frame number, anything else a label. Empty text would count as a number
    // and make stoi throw, so makeClip() doesn't call this for it.
    const bool isNumber = frame.find_first_not_of("0123456789") == std::string::npos;
    isNumber ? clip.gotoAndStop(std::stoi(frame)) : clip.gotoAndStop(frame);
}

} // namespace

Rect areaOf(const MovieClip& clip)
{
    const Rect& view = clip.definition().view;
    const Rect area = view.united(clip.localBounds());
    // An empty clip counts as one unit square, so callers can divide by the sides and still get a
    // picture.
    return area.isEmpty() ? Rect{0, 0, 1, 1} : area;
}

std::shared_ptr<MovieClip> makeClip(ClipLibrary& library, const std::string& symbolOrFile, const Settings& settings)
{
    auto clip = std::make_shared<MovieClip>(readSymbol(library, symbolOrFile));
    if (const std::string size = settings.text("size"); !size.empty()) {
        clip->setWidth(std::stod(size));
        // For "120,40" stod stops at the comma and gives 120, and the rest gives 40. Without a
        // comma, find() returns npos, adding 1 wraps to 0, and the whole text is read again: "120"
        // makes a square.
        clip->setHeight(std::stod(size.substr(size.find(',') + 1)));
    }
    if (const std::string frame = settings.text("frame"); !frame.empty()) show(*clip, frame);
    return clip;
}

Image previewClip(const Path& symbols, const std::string& symbolOrFile, const Settings& settings)
{
    ClipLibrary library(symbols);
    const auto clip = makeClip(library, symbolOrFile, settings);
    const double scale = settings.number("scale", 1);
    const int pictures = std::max(1, static_cast<int>(settings.number("strip", 1)));
    const int step = std::max(1, static_cast<int>(settings.number("step", 1)));
    // Measured once, before the clip plays, so all pictures of a strip share one place and scale
    // and the movement between them stays visible.
    const Rect area = areaOf(*clip);
    // These are the sides of one picture; a strip is that width times the number of pictures.
    const double width = settings.number("width", area.width * scale),
                 height = settings.number("height", area.height * scale);
    Image picture = makePicture(width * pictures, height, settings);
    CpuPainter painter(picture);

    const auto stage = std::make_shared<Stage>(width, height);
    // The clip has to be on the stage for runFrame() to move it on.
    stage->addChild(clip);
    if (pictures > 1) clip->play();
    for (int i = 0; i < pictures; ++i) {
        // Moves the middle of the area to the origin, scales there, then moves it to the middle of
        // picture i. At a width of 200, picture 1 has its middle at x = 300.
        const Matrix2D place = Matrix2D::translation(-area.x - area.width / 2, -area.y - area.height / 2)
                                   .then(Matrix2D::scaling(scale, scale))
                                   .then(Matrix2D::translation(width * (i + 0.5), height / 2));
        clip->paint(painter, place, {});
        // Frames run after painting, so the first picture shows the frame that was asked for.
        for (int frame = 0; frame < step; ++frame) stage->runFrame();
    }
    return picture;
}

Image previewSheet(const Path& symbols, const Settings& settings)
{
    constexpr double CELL = 200, NAME = 20, MARGIN = 10;
    constexpr int COLUMNS = 6;
    ClipLibrary library(symbols);
    std::vector<std::string> names;
    for (const std::string& file : listFiles(symbols, true)) {
        if (file.ends_with(".svg")) names.push_back(file.substr(0, file.size() - 4));
    }
    // 13 symbols need 3 rows. An empty folder still gets one blank row, because makePicture()
    // refuses a height of 0.
    const double rows = std::ceil(static_cast<double>(names.size()) / COLUMNS);
    Image picture = makePicture(COLUMNS * CELL, std::max(1.0, rows) * (CELL + NAME), settings);
    CpuPainter painter(picture);
    for (std::size_t i = 0; i < names.size(); ++i) {
        // Symbol 8 is in column 2 of row 1, so its corner is at 400, 220.
        const Point corner{static_cast<double>(i % COLUMNS) * CELL, static_cast<double>(i / COLUMNS) * (CELL + NAME)};
        const MovieClip clip(readSymbol(library, names[i]));
        const Rect area = areaOf(clip);
        // The longer side has to fit into 180 pixels: 360 units are halved, while smaller clips
        // keep their size.
        const double scale = std::min(1.0, (CELL - 2 * MARGIN) / std::max(area.width, area.height));
        clip.paint(painter,
                   Matrix2D::translation(-area.x - area.width / 2, -area.y - area.height / 2)
                       .then(Matrix2D::scaling(scale, scale))
                       .then(Matrix2D::translation(corner.x + CELL / 2, corner.y + CELL / 2)),
                   {});
        TextField label;
        label.setDefaultTextFormat({.font = "DaxlinePro-Bold", .size = 13, .color = 0xffffff, .align = "center"});
        label.setWidth(CELL);
        label.setText(names[i]);
        // The name goes into the strip of 20 pixels that each row has below its cell.
        label.paint(painter, Matrix2D::translation(corner.x, corner.y + CELL), {});
    }
    return picture;
}
