#pragma once

#include "runtime/display/Geometry.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace pugi {
class xml_node;
}

namespace rt {

// Values of SVG attributes. All throw std::runtime_error about text that they can't read.

std::vector<double> parseNumbers(std::string_view text); // apart by blanks or commas
double parseNumber(std::string_view text);               // "px" may follow
int parseFrame(std::string_view text);                   // 1 and up
Matrix2D parseTransform(std::string_view text);
std::uint32_t parseColor(std::string_view text); // "#rgb", "#rrggbb", "black", "white"; 0xRRGGBB

// A property as an attribute or in "style"; empty when the element has none.
std::string ownProperty(const pugi::xml_node& element, const char* name);
// The same, or the nearest ancestor's.
std::string inheritedProperty(const pugi::xml_node& element, const char* name);

} // namespace rt
