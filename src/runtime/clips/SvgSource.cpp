/*
 * Reads an SVG file, holds it to limits, and cuts self-contained drawings out of it. The
 * constructor parses the text, then walks the tree once to refuse unsupported elements and to
 * collect ids and styles, and only then counts what <use> repeats, since that count looks up the
 * ids. Later, each drawing gathers the text of everything its elements refer to, directly or
 * through other elements. The lookup holds nodes of the parsed document, so the document has to
 * live as long as the source.
 */
#include "runtime/clips/SvgSource.h"

#include "runtime/clips/SvgDrawing.h"
#include "runtime/data/Text.h"
#include "runtime/data/Xml.h"

#include <set>
#include <sstream>

namespace rt {

namespace {

constexpr std::size_t LARGEST_FILE = 4 << 20;
constexpr int MOST_ELEMENTS = 20000;
constexpr int DEEPEST_USE = 32;
constexpr std::size_t MOST_WRITTEN = 64 << 20; // definitions are copied for each drawing

// The names of all elements that a piece of SVG refers to: "url(#name)", "href='#name'".
std::vector<std::string_view> references(std::string_view svg)
{
    std::vector<std::string_view> names;
    for (std::size_t at = svg.find('#'); at != std::string_view::npos; at = svg.find('#', at + 1)) {
        const std::string_view before = svg.substr(0, at);
        // The text has been printed as XML, where a double quote inside an attribute appears as
        // &quot;.
        const bool refers = before.ends_with("url(") || before.ends_with("url('") || before.ends_with("url(&quot;") ||
                            before.ends_with("href=\"");
        // In "url(#a)" the # is at 4 and the bracket at 6, which leaves one character, "a". If no
        // end mark follows, the length is huge and substr stops at the end of the text.
        if (refers) names.push_back(svg.substr(at + 1, svg.find_first_of("\"')&", at) - at - 1));
    }
    return names;
}

bool pointsOutside(std::string_view value)
{
    for (std::size_t at = value.find("url("); at != std::string_view::npos; at = value.find("url(", at + 1)) {
        // Blanks and quotes may stand before the target. A "url(" with nothing after it counts as
        // pointing outside.
        const std::size_t target = value.find_first_not_of(" '\"", at + 4);
        if (target == std::string_view::npos || value[target] != '#') return true;
    }
    return value.find("@import") != std::string_view::npos;
}

} // namespace

SvgSource::SvgSource(BytesView svg, std::string name) : mName(std::move(name)), mText(asText(svg))
{
    if (mText.size() > LARGEST_FILE) throw std::runtime_error(mName + ": too large for a clip");
    mDocument = parseXml(mText, mName);
    if (std::string_view(root().name()) != "svg") throw std::runtime_error(mName + ": no SVG file");
    check(root());
    std::map<std::string, int> counted;
    if (countDrawn(root(), counted, 0) > MOST_ELEMENTS)
        throw std::runtime_error(mName + ": <use> makes too much of it");
}

// Elements with those that <use> repeats, up to the limit: a few lines can ask for billions.
int SvgSource::countDrawn(const pugi::xml_node& element, std::map<std::string, int>& counted, int depth) const
{
    constexpr int TOO_MANY = MOST_ELEMENTS + 1;
    // Depth grows only through <use>, not through nested groups. An element that uses itself isn't
    // in `counted` until its own count returns, so the recursion ends here and the file is
    // refused.
    if (depth > DEEPEST_USE) return TOO_MANY; // it may also lead back to itself
    int count = 1;
    if (std::string_view(element.name()) == "use") {
        const auto link = element.attribute("href") ? element.attribute("href") : element.attribute("xlink:href");
        const std::string id = std::string_view(link.value()).starts_with('#') ? link.value() + 1 : "";
        const auto target = mById.find(id);
        // Each id is walked once and its count reused, which keeps the walk short even when the
        // repeats multiply. A <use> of a group with three shapes counts 5: itself, the group and
        // the shapes.
        if (target != mById.end() && !counted.contains(id)) {
            const int used = countDrawn(target->second, counted, depth + 1);
            counted[id] = used;
        }
        if (target != mById.end()) count += counted[id];
    }
    for (const auto& child : element.children()) {
        // Stopping here and capping the result keep the sum small, so that it can't overflow
        // however often things repeat.
        if (count >= TOO_MANY) return TOO_MANY;
        if (child.type() == pugi::node_element) count += countDrawn(child, counted, depth);
    }
    return std::min(count, TOO_MANY);
}

void SvgSource::check(const pugi::xml_node& element)
{
    const std::string_view kind = element.name();
    if (++mElementCount > MOST_ELEMENTS) throw std::runtime_error(mName + ": more elements than a clip may have");
    if (kind == "script" || kind == "foreignObject" || kind == "filter" || kind == "mask") {
        throw error(element, "<" + std::string(kind) + "> can't be used in a clip");
    }
    for (const auto& attribute : element.attributes()) {
        const std::string_view key = attribute.name(), value = attribute.value();
        const bool link = key == "href" || key == "xlink:href";
        if ((link && kind != "image" && !value.starts_with('#')) || pointsOutside(value)) {
            throw error(element, "'" + std::string(value) + "' lies outside the file");
        }
        // emplace keeps the first element when an id occurs twice.
        if (key == "id") mById.emplace(value, element);
    }
    if (kind == "style") {
        if (pointsOutside(element.text().get())) throw error(element, "styles can't point outside the file");
        mStyles += toText(element);
    }
    for (const auto& child : element.children()) {
        if (child.type() == pugi::node_element) check(child);
    }
}

std::shared_ptr<const Drawing> SvgSource::drawing(const std::string& elements) const
{
    std::string definitions = mStyles + "<defs>";
    std::set<std::string, std::less<>> taken;
    // Texts whose references are still to be followed. The styles are among them, as a rule may
    // name a gradient that no element mentions itself.
    std::vector<std::string> unread{elements, mStyles};
    while (!unread.empty()) {
        // Moved out of the vector before it is read: the names are views into this text, and the
        // push_back below may move the vector's strings.
        const std::string svg = std::move(unread.back());
        unread.pop_back();
        for (const std::string_view id : references(svg)) {
            const auto found = mById.find(id);
            // Names without an element are skipped. Those already taken are too, which avoids
            // double definitions and ends circles of references.
            if (found == mById.end() || !taken.emplace(id).second) continue;
            unread.push_back(toText(found->second));
            definitions += unread.back();
        }
    }
    // The sum runs over all drawings of this source, so a gradient of 1 MiB used by 100 of them
    // passes the limit of 64 MiB although the file is small.
    mWritten += definitions.size() + elements.size();
    if (mWritten > MOST_WRITTEN) throw std::runtime_error("the drawings share too much");
    return std::make_shared<SvgDrawing>(definitions + "</defs>", elements);
}

SvgSource::Error SvgSource::error(const pugi::xml_node& element, const std::string& what) const
{
    // The offset counts from the start of the parsed text, which is why the text is kept after
    // parsing.
    return Error(mName + ", " + placeInText(mText, static_cast<std::size_t>(element.offset_debug())) + ": " + what);
}

std::string SvgSource::toText(const pugi::xml_node& element)
{
    std::ostringstream text;
    // Raw format adds no indents or line breaks, which could otherwise show up within text.
    element.print(text, "", pugi::format_raw);
    return text.str();
}

} // namespace rt
