#pragma once

#include "runtime/display/TextLayout.h"

#include <map>

namespace rt {

struct HtmlTag {
    std::string name; // lower case
    std::map<std::string, std::string> attributes;
    bool closing = false;
    bool empty = false; // <br/>
};
// Reads a tag at the start of `rest` and returns its length; 0: a plain "<".
std::size_t readHtmlTag(std::string_view rest, HtmlTag& tag);

// The text and formats of simple markup: <br/>, <p>, <b>, <i>, <font color size face>.
// `styles` change the format inside the tags they are named after. Tags without a meaning
// are dropped; what isn't a tag, such as a lone "<", shows as text.
FormattedText parseHtml(std::string_view html, const TextFormat& base, const std::map<std::string, TextFormat>& styles);

} // namespace rt
