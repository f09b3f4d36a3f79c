/*
 * Masks secret values in a text by reading it word by word, without parsing it as an address or
 * JSON, so both forms and mixtures of them work. For example, "token=abc&x=1" becomes
 * "token=***&x=1".
 */
#include "game/utils/Secrets.h"

#include "runtime/data/Text.h"

#include <algorithm>
#include <cctype>

namespace game {
namespace {

constexpr std::string_view SECRET_NAMES[] = {"token",   "password", "access_token", "bdak",
                                             "receipt", "pdata",    "push_token"};
constexpr std::string_view HIDDEN = "***";

bool isNameCharacter(char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_'; }

std::size_t skipAny(std::string_view text, std::size_t position, std::string_view characters)
{
    return std::min(text.find_first_not_of(characters, position), text.size());
}

} // namespace

bool isSecretName(std::string_view name) { return std::ranges::find(SECRET_NAMES, name) != std::end(SECRET_NAMES); }

std::string withoutSecrets(std::string_view text)
{
    std::string result;
    std::size_t i = 0;
    while (i < text.size()) {
        const std::size_t nameStart = i;
        while (i < text.size() && isNameCharacter(text[i])) ++i;
        const std::string_view name = text.substr(nameStart, i - nameStart);
        if (!isSecretName(name)) {
            // The character that ended the word goes along with it. Without this step a character
            // outside names would leave i in place and the loop would never end.
            if (i < text.size()) ++i;
            result += text.substr(nameStart, i - nameStart);
            continue;
        }
        // name=value, "name":"value", or the latter quoted once more
        std::size_t value = skipAny(text, i, "\\\" ");
        if (value < text.size() && (text[value] == '=' || text[value] == ':')) {
            value = skipAny(text, value + 1, "\\\" ");
            result += text.substr(nameStart, value - nameStart);
            // The value reaches to the next separator or the end of the text; an empty one gets no
            // stars.
            const std::size_t end = std::min(text.find_first_of("&\"\\,} \n", value), text.size());
            if (end > value) result += HIDDEN;
            i = end;
        } else {
            // The name stands alone, with no value to hide; i is still right behind it, so what
            // follows is read in the next round.
            result += name;
        }
    }
    return result;
}

std::string reportText(std::string_view text)
{
    constexpr std::size_t LONGEST = 600; // characters, each of which may take twelve in an address
    return rt::firstCharacters(withoutSecrets(text), LONGEST);
}

} // namespace game
