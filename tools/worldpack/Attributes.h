#pragma once

#include "Findings.h"

#include <pugixml.hpp>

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

} // namespace worldpack
