/*
 * Joins request fields into the text of an address or a form body. Both go through join and differ
 * only in how they encode a value; names are written as they are.
 */
#include "game/utils/Download/FormField.h"

namespace game {
namespace {

bool staysInQuery(char c)
{
    return c > ' ' && c < 0x7F && std::string_view("%&#+=/?").find(c) == std::string_view::npos;
}

std::string escapeReserved(std::string_view text)
{
    constexpr char digits[] = "0123456789ABCDEF";
    std::string result;
    for (std::size_t i = 0; i < text.size();) {
        const auto c = static_cast<unsigned char>(text[i]);
        // A run of non-ASCII bytes is escaped in one piece, so that no multi-byte character is cut
        // apart before rt::escape sees it.
        if (c >= 0x80) {
            std::size_t end = i;
            while (end < text.size() && static_cast<unsigned char>(text[end]) >= 0x80) ++end;
            result += rt::escape(text.substr(i, end - i));
            i = end;
            continue;
        }
        // Blanks, control characters and reserved signs become two hex digits: "&" is 0x26 and
        // gives "%26". "%" is among them, or a value holding "%26" would be read back as "&".
        if (staysInQuery(text[i]))
            result += text[i];
        else
            (result += '%') += {digits[c >> 4], digits[c & 15]};
        ++i;
    }
    return result;
}

template <class Encode>
std::string join(const FormFields& fields, Encode encode)
{
    std::string result;
    for (const FormField& field : fields) {
        if (!result.empty()) result += '&';
        result += field.name + "=" + encode(field);
    }
    return result;
}

} // namespace

std::string queryText(const FormFields& fields)
{
    return join(fields, [](const FormField& field) {
        return field.escapeAll ? rt::escape(field.value) : escapeReserved(field.value);
    });
}

std::string formBody(const FormFields& fields)
{
    return join(fields, [](const FormField& field) { return rt::percentEncode(field.value); });
}

} // namespace game
