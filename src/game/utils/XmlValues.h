#pragma once

#include "game/utils/BaseJsonContainer.h"
#include "runtime/data/Text.h"

#include <pugixml.hpp>

#include <string>
#include <string_view>

// How the content's XML files spell values. A missing attribute reads as the empty text.
namespace game::xml {

// Cut toward zero and wrapped to 32 bits; 0 for what isn't a number.
inline int toInt(pugi::xml_attribute attribute) { return BaseJsonContainer::toInt(rt::Json(attribute.value())); }
inline unsigned toUnsigned(pugi::xml_attribute attribute) { return static_cast<unsigned>(toInt(attribute)); }
// 0 for the empty text, else NaN for what isn't a number.
inline double toNumber(pugi::xml_attribute attribute) { return rt::textToNumber(attribute.value()); }
// Everything but "0" is true, the empty text too.
inline bool toFlag(pugi::xml_attribute attribute) { return std::string_view(attribute.value()) != "0"; }
inline bool hasText(pugi::xml_attribute attribute) { return *attribute.value() != '\0'; }

} // namespace game::xml
