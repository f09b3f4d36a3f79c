/*
 * Turns a <text> element into the definition of a text field. The letters come from its nodes, the
 * look from properties that may be inherited, and size and behaviour from data-field. The box
 * comes last, because SVG places text by baseline and anchor while a field has a top left corner,
 * so font, alignment and width must be known.
 */
#include "runtime/clips/ClipText.h"

#include "runtime/clips/SvgValues.h"
#include "runtime/data/Text.h"
#include "runtime/display/TextLayout.h"

#include <pugixml.hpp>

#include <sstream>
#include <stdexcept>

namespace rt {

namespace {

constexpr double GUTTER = 2; // between a field's box and its letters

// <tspan> elements that move down begin a new line.
std::string collectText(const pugi::xml_node& element)
{
    std::string text;
    for (const pugi::xml_node& part : element.children()) {
        const bool span = part.type() == pugi::node_element;
        // The first span often has a position too; as long as there is no text, it adds no empty
        // line.
        if (span && !text.empty() && (part.attribute("dy") || part.attribute("y"))) text += '\n';
        text += span ? collectText(part) : std::string(part.value());
    }
    return text;
}

} // namespace

TextFieldDefinition readTextField(const pugi::xml_node& element)
{
    const auto number = [&](const char* property, double otherwise) {
        const std::string value = inheritedProperty(element, property);
        // "normal" is a word that letter-spacing may hold instead of a number.
        return value.empty() || value == "normal" ? otherwise : parseNumber(value);
    };
    TextFieldDefinition field;
    field.text = trim(collectText(element));
    field.font = inheritedProperty(element, "font-family");
    field.font = trim(field.font.substr(0, field.font.find(','))); // the others are for viewers
    std::erase_if(field.font, [](char c) { return c == '\'' || c == '"'; });
    field.size = number("font-size", 16);
    if (const std::string fill = inheritedProperty(element, "fill"); !fill.empty()) field.color = parseColor(fill);
    const std::string weight = inheritedProperty(element, "font-weight");
    field.bold = weight == "bold" || weight == "bolder" || weight >= "600";
    const std::string anchor = inheritedProperty(element, "text-anchor");
    field.align = anchor == "middle" ? "center" : anchor == "end" ? "right" : "left";
    field.letterSpacing = number("letter-spacing", 0);
    field.leading = element.attribute("data-leading") ? parseNumber(element.attribute("data-leading").value()) : 0;

    std::vector<double> size;
    std::istringstream words(element.attribute("data-field").value());
    for (std::string word; words >> word;) {
        // Words and numbers may come in any order, as in "120 24 wrap". What is no known word must
        // be a number, or parseNumber() has to refuse it. "wrap" includes multiline and "password"
        // includes input.
        if (word == "wrap")
            field.multiline = field.wordWrap = true;
        else if (word == "multiline")
            field.multiline = true;
        else if (word == "input")
            field.input = true;
        else if (word == "password")
            field.input = field.password = true;
        else
            size.push_back(parseNumber(word));
    }
    if (size.empty() || size.size() > 2) {
        throw std::runtime_error("a named text needs its size, as in data-field=\"120 24\"");
    }

    const TextFormat format{field.font, field.size, field.color, field.bold};
    const double ascent = fontAscent(format);
    const double x = element.attribute("x").as_double(), baseline = element.attribute("y").as_double();
    // The gutter is taken off so that the letters, not the box, meet the anchor. With x=100 and a
    // width of 120, the box begins at 98 for left, 40 for center and -18 for right, where it ends
    // at 102 and the letters at 100.
    const double left = field.align == "center"  ? x - size[0] / 2
                        : field.align == "right" ? x - size[0] + GUTTER
                                                 : x - GUTTER;
    // Without a height there is room for one line: size 16 gives 21 + 4 = 25.
    field.box = {left, baseline - ascent - GUTTER, size[0],
                 size.size() == 2 ? size[1] : std::ceil(field.size * 1.3) + 2 * GUTTER};
    return field;
}

} // namespace rt
