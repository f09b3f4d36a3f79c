/*
 * Sends arbitrary bytes through the text conversions. Pairs that undo each other must give back
 * what went in; the other calls only have to get through.
 */
#include "Fuzz.h"

#include "runtime/data/Text.h"

using namespace rt;

void readOutsideBytes(BytesView bytes)
{
    const std::string_view text = asText(bytes);
    const std::u16string units = utf8ToUtf16(text);
    const std::string valid = utf16ToUtf8(units);
    promise(utf8ToUtf16(valid) == units);
    promise(unescape(escape(valid)) == valid);
    promise(percentDecode(percentEncode(text)) == text);
    promise(firstCharacters(text, characterCount(text)) == text);
    // Raw input needn't be well formed here, so the results are dropped.
    unescape(text);
    percentDecode(text);
    upperCase(text);
    lowerCase(text);
    fillTemplate(text, {"a", "b"});
    const double number = textToNumber(text);
    // NaN differs from itself, so a text that isn't a number passes.
    promise(number != number || textToNumber(numberToText(number)) == number);
    promise(base64Decode(base64Encode(bytes)) == Bytes(bytes.begin(), bytes.end()));
    base64Decode(text);
}
