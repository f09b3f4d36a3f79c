#pragma once

#include "Findings.h"

#include "content/RoomObjects.h"
#include "runtime/data/Text.h"

#include <pugixml.hpp>

#include <cmath>

namespace worldpack {

// For a thing in a room, and what a quest changes about one.
inline void checkObjectNumbers(const Findings::Place& place, pugi::xml_node object)
{
    for (const char* key : content::OBJECT_NUMBERS) {
        const std::string number = object.attribute(key).value();
        place.expect(!std::isnan(rt::textToNumber(number)),
                     inQuotes(key) + " is " + inQuotes(number) + ", expected a number");
    }
}

} // namespace worldpack
