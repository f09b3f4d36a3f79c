#include "Hands.h"

#include "Words.h"

#include "runtime/data/Text.h"
#include "runtime/display/MovieClip.h"

#include <cmath>
#include <deque>
#include <map>

namespace journey {
namespace {

using rt::DisplayObject;
using rt::DisplayObjectContainer;

std::string symbolOf(const DisplayObject& node)
{
    const auto* clip = dynamic_cast<const rt::MovieClip*>(&node);
    if (!clip) return "";
    std::string symbol = clip->definition().symbol;
    for (const char* ending : {"_HD", "_phone"})
        if (symbol.ends_with(ending)) symbol.erase(symbol.size() - std::string_view(ending).size());
    return symbol;
}

bool isNamed(const DisplayObject& node, const std::string& name) { return node.name == name || symbolOf(node) == name; }

// Every match beneath `root`, nearest first.
std::vector<DisplayObject*> allNamed(const DisplayObjectContainer& root, const std::string& name)
{
    std::vector<DisplayObject*> found;
    std::deque<const DisplayObjectContainer*> waiting{&root};
    while (!waiting.empty()) {
        for (const auto& child : waiting.front()->children()) {
            if (isNamed(*child, name)) found.push_back(child.get());
            if (const auto* container = dynamic_cast<const DisplayObjectContainer*>(child.get()))
                waiting.push_back(container);
        }
        waiting.pop_front();
    }
    return found;
}

DisplayObject* follow(DisplayObject* node, const std::vector<std::string>& names)
{
    for (std::size_t i = 1; node && i < names.size(); ++i) {
        const auto* container = dynamic_cast<const DisplayObjectContainer*>(node);
        node = nullptr;
        for (const auto& child : container ? container->children() : std::vector<DisplayObjectContainer::Child>{})
            if (!node && isNamed(*child, names[i])) node = child.get();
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
    if (const auto* container = dynamic_cast<const DisplayObjectContainer*>(&node); container && node.visible())
        for (const auto& child : container->children()) describeInto(text, *child, depth + 1);
}

} // namespace

DisplayObject* Hands::find(const std::string& path) const
{
    const std::vector<std::string> names = rt::split(path, ".");
    DisplayObject* found = nullptr;
    for (DisplayObject* start : allNamed(mStage, names.front()))
        if (DisplayObject* node = follow(start, names)) {
            if (isVisible(*node)) return node;
            if (!found) found = node;
        }
    return found;
}

bool Hands::isVisible(const DisplayObject& node)
{
    for (const DisplayObject* at = &node; at; at = at->parent())
        if (!at->visible() || at->alpha() <= 0) return false;
    return true;
}

bool Hands::showsText(const std::string& text) const
{
    std::deque<const DisplayObjectContainer*> waiting{&mStage};
    for (; !waiting.empty(); waiting.pop_front())
        for (const auto& child : waiting.front()->children()) {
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

rt::Point Hands::place(const std::string& target) const
{
    const auto comma = target.find(',');
    if (comma != std::string::npos) {
        const rt::Point point{rt::textToNumber(target.substr(0, comma)), rt::textToNumber(target.substr(comma + 1))};
        if (std::isnan(point.x) || std::isnan(point.y)) throw Problem("'" + target + "' is no point X,Y");
        return point;
    }
    const DisplayObject* node = find(target);
    if (!node) throw Problem("there is no clip '" + target + "'");
    if (!isVisible(*node)) throw Problem("the clip '" + target + "' is hidden");
    const rt::Rect bounds = node->getBounds(&mStage);
    return {bounds.x + bounds.width / 2, bounds.y + bounds.height / 2};
}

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
    const double step = APART * (scale - 1) / 2 / FRAMES;
    for (int i = 0; i < FRAMES; ++i) {
        first.x -= step;
        second.x += step;
        mStage.pointerMove(first);
        mStage.touch({first, second});
        mFrame();
    }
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
    const double code = known == codes.end() ? rt::textToNumber(name) : known->second;
    if (std::isnan(code)) throw Problem("unknown key '" + name + "'");
    mStage.keyDown(static_cast<int>(code));
    mStage.keyUp(static_cast<int>(code));
    mFrame();
}

} // namespace journey
