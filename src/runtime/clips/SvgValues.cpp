/*
 * Converts SVG attribute text into numbers, matrices, colours and property values. The parsers
 * throw std::runtime_error quoting the text they can't read, rather than falling back to a
 * default. Transformations build on the number list, and the property lookups return plain text,
 * empty when nothing is set, for the caller to parse.
 */
#include "runtime/clips/SvgValues.h"

#include "runtime/data/Text.h"

#include <pugixml.hpp>

#include <charconv>
#include <numbers>
#include <stdexcept>

namespace rt {

namespace {

[[noreturn]] void fail(std::string_view text, const char* expected)
{
    throw std::runtime_error("'" + std::string(text) + "' is no " + expected);
}

double radians(double degrees) { return degrees * std::numbers::pi / 180; }

Matrix2D rotation(double degrees)
{
    const double c = std::cos(radians(degrees)), s = std::sin(radians(degrees));
    // The order is a, b, c, d, tx, ty, as in SVG's matrix(): x' = a x + c y + tx and y' = b x + d
    // y + ty.
    return {c, s, -s, c, 0, 0};
}

Matrix2D transformFunction(std::string_view name, const std::vector<double>& v)
{
    const std::size_t n = v.size();
    if (name == "matrix" && n == 6) return {v[0], v[1], v[2], v[3], v[4], v[5]};
    if (name == "translate" && (n == 1 || n == 2)) return Matrix2D::translation(v[0], n == 2 ? v[1] : 0);
    // With one number, v[n - 1] is that same number, so both axes scale alike.
    if (name == "scale" && (n == 1 || n == 2)) return Matrix2D::scaling(v[0], v[n - 1]);
    if (name == "rotate" && n == 1) return rotation(v[0]);
    if (name == "rotate" && n == 3) {
        // Moves the centre to the origin, turns, and moves back. For rotate(90 10 0), point (11,
        // 0) goes to (1, 0), (0, 1) and then (10, 1).
        return Matrix2D::translation(-v[1], -v[2]).then(rotation(v[0])).then(Matrix2D::translation(v[1], v[2]));
    }
    if (name == "skewX" && n == 1) return {1, 0, std::tan(radians(v[0])), 1, 0, 0};
    if (name == "skewY" && n == 1) return {1, std::tan(radians(v[0])), 0, 1, 0, 0};
    // Unknown names end here as well as wrong counts.
    fail(name, "transformation with that many numbers");
}

} // namespace

std::vector<double> parseNumbers(std::string_view text)
{
    constexpr std::string_view BETWEEN = " ,\t\r\n";
    std::vector<double> numbers;
    // Separators are optional where a sign starts the next number: "10-5" gives 10 and -5, because
    // from_chars stops at the minus. At the end of the text the search returns npos, which ends
    // the loop.
    for (std::size_t at = text.find_first_not_of(BETWEEN); at < text.size(); at = text.find_first_not_of(BETWEEN, at)) {
        double value = 0;
        // from_chars doesn't accept a leading plus, so it is stepped over.
        const char* begin = text.data() + at + (text[at] == '+');
        const auto [end, error] = std::from_chars(begin, text.data() + text.size(), value);
        if (error != std::errc() || !std::isfinite(value)) fail(text, "list of numbers");
        numbers.push_back(value);
        at = static_cast<std::size_t>(end - text.data());
    }
    return numbers;
}

double parseNumber(std::string_view text)
{
    const std::vector<double> numbers = parseNumbers(text.ends_with("px") ? text.substr(0, text.size() - 2) : text);
    if (numbers.size() != 1) fail(text, "number");
    return numbers[0];
}

int parseFrame(std::string_view text)
{
    int frame = 0;
    const std::string digits = trim(text);
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), frame);
    // The comparison with the end refuses trailing characters as in "3a". Empty text and numbers
    // too large for an int already set the error.
    if (error != std::errc() || end != digits.data() + digits.size() || frame < 1) fail(text, "frame number");
    return frame;
}

Matrix2D parseTransform(std::string_view text)
{
    Matrix2D matrix;
    for (std::size_t at = 0; at < text.size();) {
        const std::size_t open = text.find('(', at), close = text.find(')', at);
        if (open == std::string_view::npos || close == std::string_view::npos || close < open) {
            // Blanks after the last function are fine, other leftovers are not.
            if (trim(text.substr(at)).empty()) break;
            fail(text, "transformation");
        }
        // Functions may be separated by commas, which would otherwise stick to the next name.
        const std::string name = trim(replaceAll(std::string(text.substr(at, open - at)), ",", " "));
        // The rightmost function acts on a point first, so each new one goes before the matrix so
        // far. With "translate(10) scale(2)", x = 1 becomes 2 and then 12.
        matrix = transformFunction(name, parseNumbers(text.substr(open + 1, close - open - 1))).then(matrix);
        at = close + 1;
    }
    return matrix;
}

std::uint32_t parseColor(std::string_view text)
{
    if (text == "black") return 0;
    if (text == "white") return 0xffffff;
    std::string digits(text.substr(text.starts_with('#')));
    // The short form doubles each digit: #abc is #aabbcc.
    if (digits.size() == 3) digits = {digits[0], digits[0], digits[1], digits[1], digits[2], digits[2]};
    std::uint32_t rgb = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), rgb, 16);
    // The size is tested before the end pointer, so data() + 6 is only formed when there are six
    // digits.
    if (!text.starts_with('#') || digits.size() != 6 || end != digits.data() + 6) fail(text, "colour like #5b2a45");
    return rgb;
}

std::string ownProperty(const pugi::xml_node& element, const char* name)
{
    for (const std::string& declaration : split(element.attribute("style").value(), ";")) {
        const std::size_t colon = declaration.find(':');
        // A declaration in `style` wins over the attribute of the same name, as in CSS. Cutting at
        // the first colon leaves later ones in the value.
        if (colon != std::string::npos && trim(declaration.substr(0, colon)) == name) {
            return trim(declaration.substr(colon + 1));
        }
    }
    return element.attribute(name).value();
}

std::string inheritedProperty(const pugi::xml_node& element, const char* name)
{
    // The nearest element with a value wins. An empty value counts as not set, so the search goes
    // on upwards until there is no parent.
    for (pugi::xml_node node = element; node; node = node.parent()) {
        if (std::string value = ownProperty(node, name); !value.empty()) return value;
    }
    return {};
}

} // namespace rt
