#pragma once

#include "runtime/data/Bytes.h"

#include <string>
#include <string_view>
#include <vector>

namespace rt {

std::string base64Encode(BytesView bytes);
Bytes base64Decode(std::string_view text); // ignores blanks; throws on anything else that isn't Base64

std::string md5Hex(BytesView bytes); // lower case

// The old script escape: A-Z a-z 0-9 @*_+-./ stay, other UTF-16 units become %XX or %uXXXX.
std::string escape(std::string_view utf8);
std::string unescape(std::string_view text);

// RFC 3986 component encoding of the UTF-8 bytes; `keep` lists further characters that stay.
std::string percentEncode(std::string_view utf8, std::string_view keep = "");
std::string percentDecode(std::string_view text);

// The shortest decimal that reads back as the same number, without an exponent below 1e21.
std::string numberToText(double value);
// The number that a text spells, blanks around it ignored; empty text 0; NaN when it spells none.
double textToNumber(std::string_view text);

// Broken sequences become U+FFFD.
std::u16string utf8ToUtf16(std::string_view utf8);
std::string utf16ToUtf8(std::u16string_view utf16);
std::size_t characterCount(std::string_view utf8);
std::string firstCharacters(std::string_view utf8, std::size_t count);
std::string upperCase(std::string_view utf8); // German letters too
std::string lowerCase(std::string_view utf8);

std::vector<std::string> split(std::string_view text, std::string_view separator);
std::string replaceAll(std::string text, std::string_view what, std::string_view with);
std::string trim(std::string_view text);
// Fills {0}, {1}, ... in one pass; a filled-in text is not looked at again.
std::string fillTemplate(std::string_view pattern, const std::vector<std::string>& arguments);
// "line 2, column 6", for error messages.
std::string placeInText(std::string_view text, std::size_t offset);

} // namespace rt
