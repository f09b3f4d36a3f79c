#pragma once

#include "runtime/display/ClipDefinition.h"

namespace pugi {
class xml_node;
}

namespace rt {

// A text field from a <text> element. Its letters come to stand where the element draws them.
TextFieldDefinition readTextField(const pugi::xml_node& element);

// The clip with another text in its first text field; null when it has none.
std::shared_ptr<const ClipDefinition> withText(const std::shared_ptr<const ClipDefinition>& clip,
                                               const std::string& text);

} // namespace rt
