#pragma once

#include "runtime/display/ClipDefinition.h"

namespace pugi {
class xml_node;
}

namespace rt {

// A text field from a <text> element. Its letters come to stand where the element draws them.
TextFieldDefinition readTextField(const pugi::xml_node& element);

} // namespace rt
