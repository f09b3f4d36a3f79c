/*
 * Turns the names that a journey uses into clips on the stage, and plays pointer, touch and key
 * events there. A target goes through `place`, which reads it as a point or searches for it by
 * path, and turns a list's pages first when the path names an entry. The point that comes out is
 * what the gestures work with. They call `mFrame` between their events, so that the game runs on
 * while a finger is down. What can't be found or done is thrown as a Problem.
 */
#include "Hands.h"

#include "Lists.h"
#include "Words.h"

#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "runtime/data/Text.h"
#include "runtime/display/MovieClip.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <map>

namespace journey {
namespace {

using rt::DisplayObject;
using rt::DisplayObjectContainer;

// "list[St. Anna].button" has the steps "list", "[St. Anna]" and "button".
std::vector<std::string> stepsOf(const std::string& path)
{
    // The one empty step lets `back()` take the first character; an empty path thus has one empty
    // step.
    std::vector<std::string> steps{""};
    bool isText = false;
    for (const char c : path) {
        if (c == '[') steps.emplace_back();
        // Dots between brackets belong to the text: in "list[St. Anna].button" the dot after "St"
        // is kept and the one after "]" begins a step.
        isText = c == '[' || (isText && c != ']');
        if (c == '.' && !isText)
            steps.emplace_back();
        else
            steps.back() += c;
    }
    return steps;
}

bool isMeant(const DisplayObject& node, const std::string& step)
{
    // A bracketed step loses its brackets and must equal a whole mark of the entry. Hidden entries
    // don't match it, while a plain name also finds hidden clips.
    if (!step.starts_with('[')) return node.name == step || symbolOf(node) == step;
    return node.visible() && std::ranges::count(marksOf(node), step.substr(1, step.size() - 2)) > 0;
}

// Every match beneath `root`, nearest first.
std::vector<DisplayObject*> findAll(const DisplayObject& root, const std::string& step)
{
    std::vector<DisplayObject*> found;
    // Breadth first: the queue holds nodes whose children are still to be looked at. The root
    // itself isn't tested, and the search goes on beneath a match.
    for (std::deque<const DisplayObject*> waiting{&root}; !waiting.empty(); waiting.pop_front())
        for (const auto& child : waiting.front()->children()) {
            if (isMeant(*child, step)) found.push_back(child.get());
            waiting.push_back(child.get());
        }
    return found;
}

DisplayObject* follow(DisplayObject* node, const std::vector<std::string>& steps)
{
    // Step 0 has already been matched by `findAll`. The others look at direct children and take
    // the first match, without going back to try a sibling when a later step fails.
    for (std::size_t i = 1; node && i < steps.size(); ++i) {
        const auto& children = node->children();
        const auto next = std::ranges::find_if(children, [&](const auto& child) { return isMeant(*child, steps[i]); });
        node = next == children.end() ? nullptr : next->get();
    }
    return node;
}

void describeInto(std::string& text, const DisplayObject& node, int depth)
{
    const auto* field = dynamic_cast<const rt::TextField*>(&node);
    const std::string symbol = symbolOf(node);
    text += std::string(static_cast<std::size_t>(depth) * 2, ' ') + node.name;
    if (!symbol.empty() && symbol != node.name) text += " (" + symbol + ")";
    if (field) text += " \"" + field->text() + "\"";
    if (!node.visible() || node.alpha() <= 0) text += " hidden";
    text += "\n";
    // A hidden node gets its line but its children are left out, unless it is a list that shows
    // copies. With alpha 0 alone the node is marked as hidden and its children still follow.
    if (node.visible() || showsCopies(node))
        for (const auto& child : node.children()) describeInto(text, *child, depth + 1);
}

} // namespace

// May return a hidden clip when there is no visible one, so whoever wants to touch it has to ask
// `isVisible` as well.
DisplayObject* Hands::find(const std::string& path) const
{
    const std::vector<std::string> steps = stepsOf(path);
    const auto window = game::ModalDialogsManager::activeModal();
    DisplayObject *visible = nullptr, *hidden = nullptr;
    for (DisplayObject* start : findAll(mStage, steps.front()))
        if (DisplayObject* node = follow(start, steps)) {
            const bool isSeen = isVisible(*node);
            if (isSeen && window && window->contains(node)) return node;
            // Picks the slot to fill. The first match stays in it, which is the nearest one
            // because `findAll` goes level by level.
            DisplayObject*& first = isSeen ? visible : hidden;
            if (!first) first = node;
        }
    return visible ? visible : hidden;
}

bool Hands::isVisible(const DisplayObject& node)
{
    // One hidden ancestor hides the node. A list that shows copies passes although its own flag is
    // off, but alpha 0 still counts against it.
    for (const DisplayObject* at = &node; at; at = at->parent())
        if ((!at->visible() && !showsCopies(*at)) || at->alpha() <= 0) return false;
    return true;
}

bool Hands::showsText(const std::string& text) const
{
    std::deque<const DisplayObjectContainer*> waiting{&mStage};
    for (; !waiting.empty(); waiting.pop_front())
        for (const auto& child : waiting.front()->children()) {
            // Skips everything beneath a hidden node, as it isn't put in the queue. The text may
            // be a part of what a field shows: "12" is found in "120".
            if (!child->visible() || child->alpha() <= 0) continue;
            if (const auto* field = dynamic_cast<const rt::TextField*>(child.get()))
                if (field->text().find(text) != std::string::npos) return true;
            if (const auto* container = dynamic_cast<const DisplayObjectContainer*>(child.get()))
                waiting.push_back(container);
        }
    return false;
}

std::string Hands::describe(const DisplayObject* from) const
{
    std::string text;
    describeInto(text, from ? *from : mStage, 0);
    return text;
}

rt::Point Hands::place(const std::string& target)
{
    const auto comma = target.find(','), bracket = target.find(']');
    // The bracket is asked first because an entry's text may hold a comma: "list[Bread, 3]" is no
    // point.
    if (bracket != std::string::npos) {
        // `bracket + 1` is the length of the path up to and including "]". On return the entry is
        // in reach, and the search below finds it on the page now shown.
        turnTo(target, bracket + 1);
    } else if (comma != std::string::npos) {
        const rt::Point point{rt::textToNumber(target.substr(0, comma)), rt::textToNumber(target.substr(comma + 1))};
        if (std::isnan(point.x) || std::isnan(point.y)) throw Problem("'" + target + "' is no point X,Y");
        return point;
    }
    const DisplayObject* node = find(target);
    if (!node) throw Problem("there is no clip '" + target + "'");
    if (!isVisible(*node)) throw Problem("the clip '" + target + "' is hidden");
    return placeOf(*node);
}

rt::Point Hands::placeOf(const DisplayObject& node) const
{
    const rt::Rect bounds = node.getBounds(&mStage);
    const rt::Point distance = distanceToCopy(node);
    // The bounds tell where the clip itself lies, `distance` how far off its copy is seen. With x
    // 100, width 40 and a distance of -30 the middle is 90.
    return {bounds.x + bounds.width / 2 + distance.x, bounds.y + bounds.height / 2 + distance.y};
}

// Entries that were pushed out of a phone's list lie before its beginning, or beyond the screen.
bool Hands::isInReach(const DisplayObject& list, rt::Point place) const
{
    // A list that shows copies begins at its own origin, another at the corner of the stage. The
    // right and lower edges of the stage are already out of reach.
    const rt::Point begin = showsCopies(list) ? list.localToGlobal({}) : rt::Point{};
    return place.x >= begin.x && place.y >= begin.y && place.x < mStage.stageWidth() && place.y < mStage.stageHeight();
}

// Looks through the pages of a list, onwards and back, until the entry is in reach.
void Hands::turnTo(const std::string& path, std::size_t entryEnd)
{
    const std::string list = path.substr(0, path.find('['));
    const DisplayObject* inventory = find(list);
    if (!inventory || !isVisible(*inventory)) throw Problem("there is no list '" + list + "'");
    std::vector<std::string> seen;
    // Goes onwards until `turn` fails, then back, so that pages before the one shown at first are
    // seen too. As the look comes before the turn, an entry already in reach costs no gesture.
    for (const bool isOnwards : {true, false}) {
        do {
            const DisplayObject *entry = find(path.substr(0, entryEnd)), *part = find(path);
            // The part is what will be tapped, so its place decides; the entry stands in while the
            // part isn't found.
            if (entry && isInReach(*inventory, placeOf(part ? *part : *entry))) return;
            // Gathers the marks of visible entries, without duplicates, for the message at the
            // end.
            for (const auto& other : inventory->children())
                for (const std::string& mark : other->visible() ? marksOf(*other) : std::vector<std::string>{})
                    if (std::ranges::find(seen, mark) == seen.end()) seen.push_back(mark);
        } while (turn(*inventory, isOnwards));
    }
    std::string marks;
    for (const std::string& mark : seen) marks += (marks.empty() ? "" : ", ") + mark;
    throw Problem("no entry is '" + path.substr(0, entryEnd) + "'; there are: " + marks);
}

bool Hands::turn(const DisplayObject& list, bool isOnwards)
{
    if (const auto push = pushFor(list, isOnwards)) {
        const DisplayObject& entry = *list.children().front();
        const rt::Point before = distanceToCopy(entry);
        drag(push->from, push->to);
        constexpr int FRAMES_TO_REST = 30;
        // The list may glide on after the push; its place is compared once it has had time to
        // rest. A shift below 1 counts as the end.
        for (int i = 0; i < FRAMES_TO_REST; ++i) mFrame();
        const rt::Point after = distanceToCopy(entry);
        return std::hypot(after.x - before.x, after.y - before.y) >= 1; // in the tutorial lists stand still
    }
    // Without a push, the buttons beside the list in its parent turn the page; a missing, hidden
    // or disabled one means the end.
    const auto button =
        list.parent()->find<rt::MovieClip>(isOnwards ? "pageNavigation.nextPage" : "pageNavigation.prevPage");
    if (!button || !isVisible(*button) || button->currentLabel() == "disabled") return false;
    tap(placeOf(*button));
    return true;
}

// Press and release fall into different frames, so that the game runs once with the finger down.
void Hands::tap(rt::Point point)
{
    const rt::Point slipped{point.x + 2, point.y + 1}; // no finger keeps quite still
    mStage.pointerMove(point);
    mStage.pointerDown(point);
    mFrame();
    mStage.pointerMove(slipped);
    mStage.pointerUp(slipped);
    mFrame();
}

void Hands::drag(rt::Point from, rt::Point to)
{
    constexpr int FRAMES = 12;
    mStage.pointerMove(from);
    mStage.pointerDown(from);
    // Twelve even moves with a frame before each: from x 0 to 120 the pointer advances by 10. The
    // last lands on `to` and gets a frame there before the release.
    for (int i = 1; i <= FRAMES; ++i) {
        mFrame();
        const double part = static_cast<double>(i) / FRAMES;
        mStage.pointerMove({from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part});
    }
    mFrame();
    mStage.pointerUp(to);
    mFrame();
}

void Hands::wheel(double notches)
{
    mStage.pointerWheel(mStage.pointer(), notches);
    mFrame();
}

void Hands::pinch(rt::Point first, double scale)
{
    constexpr int FRAMES = 12;
    constexpr double APART = 100;
    rt::Point second{first.x + APART, first.y};
    mStage.pointerMove(first);
    mStage.pointerDown(first);
    mStage.touch({first});
    mFrame();
    mStage.touch({first, second});
    // Both fingers move, so each takes half of the change. Scale 2 gives steps of about 4.17, and
    // after 12 of them the fingers are 200 apart instead of 100.
    const double step = APART * (scale - 1) / 2 / FRAMES;
    for (int i = 0; i < FRAMES; ++i) {
        first.x -= step;
        second.x += step;
        mStage.pointerMove(first);
        mStage.touch({first, second});
        mFrame();
    }
    // The first finger, which is also the pointer, leaves a frame before the second.
    mStage.pointerUp(first);
    mStage.touch({second});
    mFrame();
    mStage.touch({});
    mFrame();
}

void Hands::type(const std::string& text)
{
    if (!mStage.isTyping()) throw Problem("no text field has the focus");
    mStage.typeText(text);
    mFrame();
}

void Hands::key(const std::string& name)
{
    static const std::map<std::string, int> codes{{"back", 16777238}, {"enter", 13}, {"tab", 9}, {"delete", 8}};
    const auto known = codes.find(name);
    // A name outside the table is read as a number, so "13" does the same as "enter". Other text
    // gives NaN and is refused.
    const double code = known == codes.end() ? rt::textToNumber(name) : known->second;
    if (std::isnan(code)) throw Problem("unknown key '" + name + "'");
    mStage.keyDown(static_cast<int>(code));
    mStage.keyUp(static_cast<int>(code));
    mFrame();
}

} // namespace journey
