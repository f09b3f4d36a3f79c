/*
 * Sorts SVG elements by what they mean to a clip: children with a life of their own, parts of a
 * drawing, or things that aren't drawn. The tests look at the element's kind, its name and its
 * data attributes, and holdsChildren combines them over a whole subtree. Two helpers deal with
 * properties, which may stand as attributes or within "style", so both places are handled alike.
 */
#include "runtime/clips/ClipElements.h"

#include "runtime/clips/SvgSource.h"
#include "runtime/clips/SvgValues.h"
#include "runtime/data/Text.h"

#include <algorithm>
#include <functional>
#include <set>

namespace rt {

namespace {

// The element's "style" without the declarations that `keep` refuses.
std::string filteredStyle(const pugi::xml_node& element, const std::function<bool(const std::string&)>& keep)
{
    std::string style;
    for (const std::string& declaration : split(element.attribute("style").value(), ";")) {
        // With "fill" refused, "fill:red;stroke:blue" becomes "stroke:blue;".
        if (keep(trim(declaration.substr(0, declaration.find(':'))))) style += declaration + ";";
    }
    return style;
}

} // namespace

// A data-name wins over the id by being there at all: an empty one leaves the element unnamed,
// even if it has an id.
std::string nameOf(const pugi::xml_node& e)
{
    const auto name = e.attribute("data-name");
    return name ? name.value() : e.attribute("id").value();
}

// In pugixml, empty() on an attribute tells that it doesn't exist, not that its text is empty. So
// data-mask="" counts as present.
bool has(const pugi::xml_node& e, const char* attribute) { return !e.attribute(attribute).empty(); }

bool isGroup(const pugi::xml_node& e)
{
    const std::string_view kind = e.name();
    return kind == "g" || kind == "svg";
}

bool isInstance(const pugi::xml_node& e) { return std::string_view(e.name()) == "image"; }
bool isFramed(const pugi::xml_node& e) { return has(e, "data-frame") || has(e, "data-label"); }

bool isDrawn(const pugi::xml_node& e)
{
    // The views point at literals, which last as long as the program.
    static const std::set<std::string_view> DRAWN{"g",       "svg",      "rect", "circle", "ellipse", "line",
                                                  "polygon", "polyline", "path", "text",   "use",     "image"};
    // The type is tested too, since text and comments between the tags are nodes as well.
    return e.type() == pugi::node_element && DRAWN.contains(e.name());
}

// data-frame and data-label don't count here; holdsChildren asks for them separately through
// isFramed.
bool isChild(const pugi::xml_node& e)
{
    return !nameOf(e).empty() || isInstance(e) || has(e, "data-keys") || has(e, "data-mask");
}

// Searches to any depth, so an unnamed group counts if a child or a framed element lies somewhere
// inside it. What isn't drawn is passed over with its contents: the id of a gradient makes no
// child. The element itself isn't judged, only what it holds.
bool holdsChildren(const pugi::xml_node& e)
{
    return std::ranges::any_of(e.children(), [](const pugi::xml_node& inner) {
        return isDrawn(inner) && (isChild(inner) || isFramed(inner) || holdsChildren(inner));
    });
}

bool isHidden(const pugi::xml_node& e)
{
    return ownProperty(e, "display") == "none" || ownProperty(e, "visibility") == "hidden";
}

double opacityOf(const pugi::xml_node& e)
{
    const std::string value = ownProperty(e, "opacity");
    // Out of range values are cut: "1.5" gives 1. Without the property the element is opaque.
    return value.empty() ? 1 : std::clamp(parseNumber(value), 0.0, 1.0);
}

// The node is a handle, so although it is passed by value the change reaches the caller's
// document. Both places must be cleared, as a declaration left in "style" would still apply.
void dropProperties(pugi::xml_node e, std::initializer_list<const char*> properties)
{
    for (const char* property : properties) e.remove_attribute(property);
    if (!has(e, "style")) return;
    const std::string style = filteredStyle(
        e, [&](const std::string& property) { return std::ranges::find(properties, property) == properties.end(); });
    e.attribute("style") = style.c_str();
}

std::string inheritedTag(const pugi::xml_node& e)
{
    // Opacity and transform are left out on purpose of the name: SVG applies them to a group as a
    // whole and doesn't inherit them. The class is kept because style rules that match it can set
    // inherited properties.
    static const std::set<std::string, std::less<>> INHERITED{"class",
                                                              "fill",
                                                              "fill-opacity",
                                                              "fill-rule",
                                                              "font-family",
                                                              "font-size",
                                                              "font-style",
                                                              "font-weight",
                                                              "letter-spacing",
                                                              "paint-order",
                                                              "stroke",
                                                              "stroke-dasharray",
                                                              "stroke-linecap",
                                                              "stroke-linejoin",
                                                              "stroke-miterlimit",
                                                              "stroke-opacity",
                                                              "stroke-width",
                                                              "text-anchor"};
    // A scratch document, so the element's own tree stays as it is.
    pugi::xml_document document;
    pugi::xml_node tag = document.append_child("g");
    for (const auto& attribute : e.attributes()) {
        if (INHERITED.contains(attribute.name())) tag.append_copy(attribute);
    }
    const std::string style =
        filteredStyle(e, [&](const std::string& property) { return INHERITED.contains(property); });
    if (!style.empty()) tag.append_attribute("style") = style.c_str();
    std::string text = SvgSource::toText(tag); // "<g ... />"
    // The last slash is the one that closes the tag, even if attribute values hold others. Without
    // it the tag is left open, and whoever uses the text has to add the closing "</g>".
    return text.erase(text.rfind('/'), 1);
}

} // namespace rt
