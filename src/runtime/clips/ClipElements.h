#pragma once

#include <pugixml.hpp>

#include <initializer_list>
#include <string>

namespace rt {

// What an SVG element is to a clip.

std::string nameOf(const pugi::xml_node& element); // empty: unnamed
bool has(const pugi::xml_node& element, const char* attribute);
bool isGroup(const pugi::xml_node& element);
bool isInstance(const pugi::xml_node& element); // of another symbol
bool isDrawn(const pugi::xml_node& element);    // not a gradient, a title and the like
bool isChild(const pugi::xml_node& element);    // a child of its own, not a part of a drawing
bool isFramed(const pugi::xml_node& element);   // there on some frames only
bool holdsChildren(const pugi::xml_node& element);
bool isHidden(const pugi::xml_node& element);
double opacityOf(const pugi::xml_node& element);

// Takes properties from an element, which then draws as if they had never been set.
void dropProperties(pugi::xml_node element, std::initializer_list<const char*> properties);
// An opening group tag with what the element's content inherits from it: "<g fill='...'>".
std::string inheritedTag(const pugi::xml_node& element);

} // namespace rt
