/*
 * Turns the tree of an SVG file into a ClipDefinition. A ClipBuilder goes through one clip's
 * elements in document order: plain shapes gather as text in one drawing until something has to
 * stand apart, and the elements that isChild() picks become children with keyframes, some of them
 * built by a further ClipBuilder. The builders of a file share one Reading. The timeline comes
 * last, because the clip's length depends on the frames its children have used.
 */
#include "runtime/clips/ClipReader.h"

#include "runtime/clips/ClipElements.h"
#include "runtime/clips/ClipKeys.h"
#include "runtime/clips/ClipText.h"
#include "runtime/clips/ClipVariants.h"
#include "runtime/clips/SvgValues.h"
#include "runtime/data/Text.h"

#include <algorithm>
#include <filesystem>
#include <limits>
#include <optional>
#include <utility>

namespace rt {

namespace {

using Element = pugi::xml_node;

// Stands for an open end while the length of the clip is unknown; readTimeline() cuts it down to
// the last frame.
constexpr int TO_THE_END = std::numeric_limits<int>::max();
constexpr std::size_t LONGEST_DRAWING = 16 << 20; // as SVG text

struct Frames {
    int first = 1;
    int last = TO_THE_END;
    bool operator==(const Frames&) const = default;
};

// What the unnamed groups around an element add to it.
struct Surroundings {
    // Passed on by value or const reference, so what a group adds reaches its own elements and not
    // its siblings. Children take matrix, alpha and visible into their keyframes, drawn elements
    // take the tags.
    Frames frames;
    Matrix2D matrix;
    double alpha = 1;
    bool visible = true;
    std::string open, close; // the same for elements that are drawn: tags around them
};

// One for each file, held by reference in every builder, so that keyframesLeft is a single budget
// for all the clips nested in the file.
struct Reading {
    const SvgSource& source;
    const FindSymbol& findSymbol;
    std::size_t keyframesLeft = 200000;
};

std::string withoutExtension(const std::string& file)
{
    // A colon would mean a link with a scheme, not a symbol beside this one. "Button.svg" gives
    // "Button".
    if (!file.ends_with(".svg") || file.find(':') != std::string::npos) {
        throw std::runtime_error("'" + file + "' is no clip: <image> places other symbols, as in href=\"Button.svg\"");
    }
    return file.substr(0, file.size() - 4);
}

// Where <image> shows the picture area of a clip. A nine-slice clip isn't distorted but grows.
Matrix2D placeInstance(const Element& image, std::shared_ptr<const ClipDefinition>& clip)
{
    const Rect view = clip->view;
    const double x = image.attribute("x").as_double(), y = image.attribute("y").as_double();
    const double width = image.attribute("width").as_double(view.width);
    const double height = image.attribute("height").as_double(view.height);
    double scaleX = view.width > 0 ? width / view.width : 1, scaleY = view.height > 0 ? height / view.height : 1;
    // Without "none" the smaller scale counts for both directions. A view of 100 by 50 in a box of
    // 200 by 200 could grow 2 and 4 times; it grows 2 times and fills 200 by 100 in the middle.
    if (std::string_view(image.attribute("preserveAspectRatio").value()) != "none") {
        scaleX = scaleY = std::min(scaleX, scaleY);
    } else if (!clip->nineSlice.isEmpty()) {
        // Replaces the caller's clip, which must therefore be used only after this call. From 100
        // to 160 wide it grows by 60 and is placed without a scale.
        clip = grownClip(*clip, {width - view.width, height - view.height});
        return Matrix2D::translation(x - view.x, y - view.y);
    }
    // Brings the middle of the view to the origin, scales there, and moves it to the middle of the
    // box, which centres a picture that doesn't fill it.
    return Matrix2D::translation(-view.x - view.width / 2, -view.y - view.height / 2)
        .then(Matrix2D::scaling(scaleX, scaleY))
        .then(Matrix2D::translation(x + width / 2, y + height / 2));
}

// Makes one clip of an element and what it holds.
class ClipBuilder {
public:
    explicit ClipBuilder(Reading& reading) : mReading(reading) {}

    std::shared_ptr<ClipDefinition> build(const Element& element, const std::string& symbol)
    {
        mClip->symbol = symbol;
        Surroundings around;
        // Collects what the element inherits, outermost tag first, up to the document node, which
        // has no parent. A group starts with itself, since only its contents are added; any other
        // element keeps its own attributes in its text.
        for (Element outer = isGroup(element) ? element : element.parent(); outer.parent(); outer = outer.parent()) {
            around.open = inheritedTag(outer) + around.open;
            around.close += "</g>";
        }
        if (isGroup(element)) {
            for (const Element& inner : element.children()) add(inner, around);
        } else {
            addDrawn(element, around);
        }
        // The last drawing must be among the children before readTimeline() limits their frames.
        endDrawing();
        readTimeline(element);
        return mClip;
    }

private:
    void add(const Element& element, const Surroundings& around)
    {
        if (!isDrawn(element)) return;
        try {
            addUnchecked(element, around);
        } catch (const SvgSource::Error&) {
            // An inner element has already put its place into this error; wrapping it again at
            // each group would bury the exact one.
            throw;
        } catch (const std::runtime_error& error) {
            throw mReading.source.error(element, error.what());
        }
    }

    void addUnchecked(const Element& element, Surroundings around)
    {
        // A mask applies to the next drawn element alone. It is taken out first, so that the
        // elements inside a group don't claim it one by one and this element can become a mask
        // itself.
        const std::optional<std::size_t> mask = std::exchange(mMask, std::nullopt);
        if (mask) endDrawing();
        const std::size_t before = mClip->children.size();

        if (isFramed(element)) {
            around.frames = readFrames(element);
            dropProperties(element, {"display"}); // hides other frames from viewers
        }
        if (isChild(element)) {
            // Shapes gathered so far come before this child in the file and must also come before
            // it in the list.
            endDrawing();
            addChild(element, around);
            if (has(element, "data-mask")) mMask = mClip->children.size() - 1;
        } else if (holdsChildren(element)) {
            addContent(element, around);
        } else {
            addDrawn(element, around);
        }

        if (mask) {
            endDrawing();
            mClip->children[*mask].isMask = true;
            // Counts what the element added: with the mask at index 3 and a group that gives
            // children 4 and 5, `before` is 4, the size is 6 and the count 2.
            mClip->children[*mask].maskedCount = static_cast<int>(mClip->children.size() - before);
        }
    }

    // An unnamed group: its children become this clip's own.
    void addContent(const Element& group, Surroundings around)
    {
        const std::string transform = group.attribute("transform").value();
        const double opacity = opacityOf(group);
        // The group's own transform acts first, then those around it. Opacity and transform are
        // kept twice, as numbers and in the tags, because the group may hold both children and
        // drawn elements; each kind uses one of the two.
        around.matrix = parseTransform(transform).then(around.matrix);
        around.alpha *= opacity;
        around.visible &= !isHidden(group);
        around.open +=
            inheritedTag(group) + "<g transform=\"" + transform + "\" opacity=\"" + numberToText(opacity) + "\">";
        around.close += "</g></g>";
        for (const Element& inner : group.children()) add(inner, around);
    }

    // Neighbours that nobody needs to tell apart become one drawing.
    void addDrawn(const Element& element, const Surroundings& around)
    {
        // A drawing has a single range of frames, so another range starts a new one. endDrawing()
        // still needs the old range and has to run before it is replaced.
        if (around.frames != mDrawingFrames) endDrawing();
        mDrawingFrames = around.frames;
        mDrawing += around.open + SvgSource::toText(element) + around.close;
        if (mDrawing.size() > LONGEST_DRAWING) throw std::runtime_error("too much in one drawing");
    }

    void endDrawing()
    {
        if (mDrawing.empty()) return;
        const auto drawing = mReading.source.drawing(std::exchange(mDrawing, {}));
        // A drawing that covers nothing gives no child, so an element may add none at all. The
        // single default keyframe is enough, since transforms and opacity are already in the text.
        if (drawing->bounds().isEmpty()) return;
        mClip->children.push_back({.firstFrame = mDrawingFrames.first,
                                   .lastFrame = mDrawingFrames.last,
                                   .content = drawing,
                                   .keyframes = {{}}});
    }

    void addChild(const Element& element, const Surroundings& around)
    {
        ClipChild child{.name = nameOf(element), .firstFrame = around.frames.first, .lastFrame = around.frames.last};
        ClipKeyframe resting{.matrix = parseTransform(element.attribute("transform").value()).then(around.matrix),
                             .alpha = opacityOf(element) * around.alpha,
                             .visible = around.visible && !isHidden(element)};
        // These now belong to the keyframe. Left in the element, they would act a second time when
        // build() draws it. They must be read above before they are dropped.
        dropProperties(element, {"transform", "opacity", "display", "visibility"});

        const auto moveBy = [&](double x, double y) {
            // The shift comes before the other transforms, so it counts in the element's own
            // units: x=10 under a scale of 2 moves it by 20.
            resting.matrix = Matrix2D::translation(x, y).then(resting.matrix);
        };
        if (isInstance(element)) {
            auto clip = readInstance(element);
            // placeInstance() may exchange the clip, so `shows` and `content` are taken from it
            // afterwards.
            resting.matrix = placeInstance(element, clip).then(resting.matrix);
            child.shows = readShows(element, *clip);
            child.content = clip;
        } else if (std::string_view(element.name()) == "text" && !child.name.empty()) {
            auto field = std::make_shared<TextFieldDefinition>(readTextField(element));
            // The position moves into the matrix, which keyframes can change, and the field's own
            // box begins at 0, 0.
            moveBy(field->box.x, field->box.y);
            field->box.x = field->box.y = 0;
            child.content = std::shared_ptr<const TextFieldDefinition>(std::move(field));
        } else {
            moveBy(element.attribute("x").as_double(), element.attribute("y").as_double());
            dropProperties(element, {"x", "y"});
            // The inner clip has its own frames, labels and mask; only the Reading is shared.
            child.content = unwrapped(ClipBuilder(mReading).build(element, child.name));
        }

        child.keyframes = parseKeys(element.attribute("data-keys").value(), resting);
        if (child.keyframes.size() > mReading.keyframesLeft) throw std::runtime_error("too much movement in one file");
        mReading.keyframesLeft -= child.keyframes.size();
        // A key lengthens the clip: one on frame 20 makes it at least 20 frames long.
        mLastFrame = std::max(mLastFrame, child.keyframes.back().frame);
        mClip->children.push_back(std::move(child));
    }

    // An unnamed clip of a single drawing is just that drawing.
    static ClipContent unwrapped(const std::shared_ptr<const ClipDefinition>& clip)
    {
        // Only the content is handed on, so the wrapper must add nothing that would be lost: no
        // name, no second frame, no other child, no matrix.
        if (clip->symbol.empty() && clip->totalFrames == 1 && clip->children.size() == 1) {
            const ClipChild& only = clip->children.front();
            const bool drawing = std::holds_alternative<std::shared_ptr<const Drawing>>(only.content);
            if (drawing && only.keyframes.front().matrix == Matrix2D{}) return only.content;
        }
        return clip;
    }

    std::shared_ptr<const ClipDefinition> readInstance(const Element& image)
    {
        const auto link = image.attribute("href") ? image.attribute("href") : image.attribute("xlink:href");
        const std::string symbol = withoutExtension(link.value());
        std::shared_ptr<const ClipDefinition> clip = mReading.findSymbol(symbol);
        if (!clip) throw std::runtime_error("there is no symbol '" + symbol + "'");
        if (const auto text = image.attribute("data-text")) {
            // Makes a changed copy, because the found definition is shared with other places that
            // show the symbol.
            clip = withText(clip, text.value());
            if (!clip) throw std::runtime_error("'" + symbol + "' has no text field for data-text");
        }
        // data-show has two forms. A single word such as "3" or a label sets the start frame here,
        // in a copy; with a blank in it, it is a list of pairs for readShows().
        const std::string frame = image.attribute("data-show").value();
        if (!frame.empty() && frame.find(' ') == std::string::npos) {
            auto copy = std::make_shared<ClipDefinition>(*clip);
            copy->startFrame = frameOf(*clip, frame);
            clip = std::move(copy);
        }
        return clip;
    }

    // "1 pick, 2 mouseOver": from which frame of this clip on the other one shows what.
    static std::map<int, int> readShows(const Element& image, const ClipDefinition& clip)
    {
        std::map<int, int> shows;
        if (std::string_view(image.attribute("data-show").value()).find(' ') != std::string_view::npos)
            forEachPair(image, "data-show",
                        [&](int frame, const std::string& shown) { shows[frame] = frameOf(clip, shown); });
        return shows;
    }

    // "3", "3-7", "3-"; without a number the frame after those that came before.
    Frames readFrames(const Element& element)
    {
        // Without data-frame an element takes one frame, the next free one. After "3-7" that is 8;
        // after "5-" it is 6, because an open end counts only with its first frame.
        Frames frames{mNextFrame, mNextFrame};
        if (const std::string text = element.attribute("data-frame").value(); !text.empty()) {
            const std::size_t dash = text.find('-');
            frames.first = parseFrame(text.substr(0, dash));
            frames.last = dash == std::string::npos             ? frames.first
                          : trim(text.substr(dash + 1)).empty() ? TO_THE_END
                                                                : parseFrame(text.substr(dash + 1));
        }
        const int known = frames.last == TO_THE_END ? frames.first : frames.last;
        if (frames.last < frames.first || known > MAX_FRAMES) throw std::runtime_error("there can't be such frames");
        mLastFrame = std::max(mLastFrame, known);
        mNextFrame = std::max(mNextFrame, known + 1);
        if (has(element, "data-label")) addLabel(element.attribute("data-label").value(), frames.first);
        return frames;
    }

    void addLabel(const std::string& label, int frame)
    {
        // frameOf() takes the first label that fits, so a second one of the same name could never
        // be reached.
        for (const FrameLabel& other : mClip->labels) {
            if (other.name == label) throw std::runtime_error("the label '" + label + "' stands on two frames");
        }
        mClip->labels.push_back({label, frame});
    }

    static int frameOf(const ClipDefinition& clip, const std::string& frameOrLabel)
    {
        // Labels go before numbers: "3" means frame 8 if a label "3" stands there. Needs the
        // clip's labels and totalFrames to be complete.
        for (const FrameLabel& label : clip.labels) {
            if (label.name == frameOrLabel) return label.frame;
        }
        const int frame = parseFrame(frameOrLabel);
        if (frame > clip.totalFrames) throw std::runtime_error("there is no frame " + frameOrLabel);
        return frame;
    }

    // Reads "5 AnimationDone, 9 Other".
    template <class F>
    static void forEachPair(const Element& element, const char* attribute, const F& use)
    {
        for (const std::string& part : split(element.attribute(attribute).value(), ",")) {
            const std::string pair = trim(part);
            if (pair.empty()) continue;
            // Without a blank the whole pair is the frame and the text is empty.
            const std::size_t blank = std::min(pair.find(' '), pair.size());
            use(parseFrame(pair.substr(0, blank)), trim(pair.substr(blank)));
        }
    }

    void readTimeline(const Element& element)
    {
        forEachPair(element, "data-labels", [&](int frame, const std::string& label) {
            addLabel(label, frame);
            // Labels can lengthen the clip; the events below can't. A later event on the same
            // frame replaces the earlier one.
            mLastFrame = std::max(mLastFrame, frame);
        });
        forEachPair(element, "data-events",
                    [&](int frame, const std::string& event) { mClip->frameEvents[frame] = event; });
        // Labels come from elements and from data-labels, so they aren't in order yet. Those on
        // the same frame keep the order in which they were read.
        std::ranges::stable_sort(mClip->labels, {}, &FrameLabel::frame);

        const int wanted = has(element, "data-frames") ? parseFrame(element.attribute("data-frames").value()) : 1;
        // data-frames can lengthen a clip but not shorten it: with children up to frame 12, "10"
        // still gives 12.
        mClip->totalFrames = std::max(mLastFrame, wanted);
        if (mClip->totalFrames > MAX_FRAMES) throw std::runtime_error("more frames than a clip may have");
        for (ClipChild& child : mClip->children) child.lastFrame = std::min(child.lastFrame, mClip->totalFrames);

        // Either "all" or frames and labels with blanks between them. Comes after the labels and
        // totalFrames, which frameOf() checks against.
        const std::string stops = element.attribute("data-stop").value();
        for (int frame = 1; stops == "all" && frame <= mClip->totalFrames; ++frame) mClip->stopFrames.push_back(frame);
        for (const std::string& stop : split(stops == "all" ? "" : stops, " ")) {
            if (!stop.empty()) mClip->stopFrames.push_back(frameOf(*mClip, stop));
        }
        if (has(element, "data-grid")) {
            const std::vector<double> grid = parseNumbers(element.attribute("data-grid").value());
            if (grid.size() != 4) throw std::runtime_error("data-grid needs x, y, width and height of the middle");
            mClip->nineSlice = {grid[0], grid[1], grid[2], grid[3]};
        }
    }

    Reading& mReading;
    std::shared_ptr<ClipDefinition> mClip = std::make_shared<ClipDefinition>();
    std::string mDrawing; // elements that are still being gathered
    Frames mDrawingFrames;
    // An index, because the list of children may move in memory as it grows.
    std::optional<std::size_t> mMask; // waits for what it masks
    // The frame for the next element without data-frame; it only goes up, even if a later element
    // names an earlier frame.
    int mNextFrame = 1;
    // The last frame known to be in use, from elements, keys or labels.
    int mLastFrame = 1;
};

Rect viewOf(const Element& svg)
{
    const std::vector<double> box = parseNumbers(svg.attribute("viewBox").value());
    // Anything but four numbers counts as no viewBox, and the picture then begins at 0, 0.
    if (box.size() == 4) return {box[0], box[1], box[2], box[3]};
    if (!has(svg, "width") || !has(svg, "height")) throw std::runtime_error("the picture has no viewBox");
    return {0, 0, parseNumber(svg.attribute("width").value()), parseNumber(svg.attribute("height").value())};
}

// How many nodes an instance makes; counts no further than the limit.
int countNodes(const ClipDefinition& clip, int limit)
{
    // The clip itself counts as one, as does a drawing or a text field. Each inner count gets only
    // what is left of the limit, so the result is at most limit + 1. Ten levels that each place
    // ten of the next would make billions of nodes, but counting ends just past the limit.
    int count = 1;
    for (const ClipChild& child : clip.children) {
        if (count > limit) break;
        const auto inner = std::get_if<std::shared_ptr<const ClipDefinition>>(&child.content);
        count += inner ? countNodes(**inner, limit - count) : 1;
    }
    return count;
}

} // namespace

std::shared_ptr<const ClipDefinition> readClip(BytesView svg, const std::string& name, const FindSymbol& findSymbol)
{
    constexpr int MOST_NODES = 20000;
    const SvgSource source(svg, name);
    Reading reading{source, findSymbol};
    try {
        // The clip is named after the file without folder and extension: "cards/Ace.svg" gives
        // "Ace".
        const auto clip = ClipBuilder(reading).build(source.root(), std::filesystem::path(name).stem().string());
        clip->view = viewOf(source.root());
        if (countNodes(*clip, MOST_NODES) > MOST_NODES) throw std::runtime_error("more children than a clip may have");
        return clip;
    } catch (const SvgSource::Error&) {
        throw;
    } catch (const std::runtime_error& error) {
        // Errors that arise outside a single element, as in the timeline or the view, are given
        // the root as their place.
        throw source.error(source.root(), error.what());
    }
}

} // namespace rt
