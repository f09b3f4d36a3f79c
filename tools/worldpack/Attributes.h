#pragma once

#include "Findings.h"

#include "content/RoomObjects.h"
#include "runtime/data/Text.h"

#include <pugixml.hpp>

#include <cmath>
#include <initializer_list>

namespace worldpack {

// Whoever misspells an attribute would otherwise get the world without it. `known` are lists parted by blanks.
inline void checkAttributes(const Findings::Place& place, pugi::xml_node element,
                            std::initializer_list<std::string_view> known)
{
    for (const pugi::xml_attribute attribute : element.attributes()) {
        const std::string name = " " + std::string(attribute.name()) + " ";
        bool isKnown = false;
        for (const std::string_view list : known)
            isKnown |= (" " + std::string(list) + " ").find(name) != std::string::npos;
        place.expect(isKnown, "<" + std::string(element.name()) + "> has no attribute " + inQuotes(attribute.name()));
    }
}

// For a thing in a room, and what a quest changes about one.
inline void checkObjectAttributes(const Findings::Place& place, pugi::xml_node object)
{
    checkAttributes(place, object, {content::OBJECT_ATTRIBUTES});
    for (const char* key : content::OBJECT_NUMBERS) {
        const std::string number = object.attribute(key).value();
        place.expect(!std::isnan(rt::textToNumber(number)),
                     inQuotes(key) + " is " + inQuotes(number) + ", expected a number");
    }
}

} // namespace worldpack
