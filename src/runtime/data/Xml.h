#pragma once

#include "runtime/data/Bytes.h"

#include <memory>
#include <string_view>

namespace pugi {
class xml_document;
}

namespace rt {

// Parses into a pugixml document (include <pugixml.hpp> where it is read). Keeps the
// document's order. Throws std::runtime_error naming `name` and the place.
std::shared_ptr<pugi::xml_document> parseXml(std::string_view text, std::string_view name);

} // namespace rt
