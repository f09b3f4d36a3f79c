/*
 * Turns simple markup into plain text and runs of formats. The input is walked once: at each "<" a
 * tag is tried, and whatever isn't one is added as text with its entities decoded. Open tags lie
 * on a stack with the format that holds inside them, and added text takes the topmost. The runs
 * cover the text without gaps, and neighbours differ in format.
 */
#include "runtime/display/HtmlText.h"

#include "runtime/data/Text.h"

#include <charconv>

namespace rt {

namespace {

void appendCharacter(std::string& text, std::uint32_t code)
{
    // Zero, surrogates and numbers beyond Unicode become the replacement character.
    const bool valid = code != 0 && code < 0x110000 && (code < 0xd800 || code > 0xdfff);
    if (!valid) code = 0xfffd;
    std::u16string units;
    // Above 0xffff a character takes two UTF-16 units: 0x1f600 gives 0xd83d and 0xde00.
    if (code >= 0x10000) {
        units += static_cast<char16_t>(0xd800 + ((code - 0x10000) >> 10));
        units += static_cast<char16_t>(0xdc00 + (code & 0x3ff));
    } else {
        units += static_cast<char16_t>(code);
    }
    text += utf16ToUtf8(units);
}

// Reads an entity at the start of `rest` and returns its length; 0: a plain "&".
std::size_t readEntity(std::string_view rest, std::string& text)
{
    // The ";" must be among the first 12 characters, so an "&" in ordinary prose stays as it is.
    // Wherever 0 is returned, the text hasn't been touched.
    const std::size_t end = rest.substr(0, 12).find(';');
    if (end == std::string_view::npos) return 0;
    const std::string_view name = rest.substr(1, end - 1);
    static const std::map<std::string_view, const char*> NAMED{{"amp", "&"},   {"lt", "<"},   {"gt", ">"},
                                                               {"quot", "\""}, {"apos", "'"}, {"nbsp", "\u00a0"}};
    if (const auto found = NAMED.find(name); found != NAMED.end()) {
        text += found->second;
        return end + 1;
    }
    if (!name.starts_with('#')) return 0;
    const bool hex = name.substr(1).starts_with('x');
    const std::string_view digits = name.substr(hex ? 2 : 1);
    std::uint32_t code = 0;
    const auto [last, error] = std::from_chars(digits.data(), digits.data() + digits.size(), code, hex ? 16 : 10);
    // Each digit must be used: "&#x41;" is "A" with length 6, while "&#4z;" or a number too large
    // for 32 bits stays plain text.
    if (error != std::errc() || last != digits.data() + digits.size()) return 0;
    appendCharacter(text, code);
    return end + 1;
}

std::string decodeEntities(std::string_view raw)
{
    std::string text;
    // What an entity yields isn't read again: "&amp;lt;" becomes "&lt;" and not "<".
    for (std::size_t at = 0; at < raw.size();) {
        const std::size_t length = raw[at] == '&' ? readEntity(raw.substr(at), text) : 0;
        if (length == 0) text += raw[at];
        at += std::max<std::size_t>(1, length);
    }
    return text;
}

} // namespace

// Expects "<" at the front and a fresh tag, since attributes and the empty mark are only ever
// added. When it returns 0 the tag may be half filled.
std::size_t readHtmlTag(std::string_view rest, HtmlTag& tag)
{
    constexpr std::string_view BLANKS = " \t\r\n";
    const auto skipBlanks = [&](std::size_t at) { return std::min(rest.find_first_not_of(BLANKS, at), rest.size()); };
    std::size_t at = 1;
    tag.closing = rest.substr(at).starts_with('/');
    at += tag.closing;
    const std::size_t nameEnd = std::min(rest.find_first_of(" \t\r\n/>", at), rest.size());
    tag.name = lowerCase(rest.substr(at, nameEnd - at));
    // A name has to start with a letter right behind "<" or "</", so "a < b" and "<3" remain text.
    if (tag.name.empty() || !std::isalpha(static_cast<unsigned char>(tag.name[0]))) return 0;

    for (at = skipBlanks(nameEnd); at < rest.size(); at = skipBlanks(at)) {
        if (rest[at] == '>') return at + 1;
        if (rest[at] == '/') {
            tag.empty = true;
            ++at;
            continue;
        }
        const std::size_t equals = rest.find('=', at);
        if (equals == std::string_view::npos) return 0;
        const std::string name = lowerCase(trim(rest.substr(at, equals - at)));
        at = skipBlanks(equals + 1);
        if (at >= rest.size() || (rest[at] != '"' && rest[at] != '\'')) return 0;
        // The value ends at the same kind of quote that opened it, so it may hold the other kind,
        // or a ">".
        const std::size_t close = rest.find(rest[at], at + 1);
        if (close == std::string_view::npos) return 0;
        tag.attributes[name] = decodeEntities(rest.substr(at + 1, close - at - 1));
        at = close + 1;
    }
    return 0;
}

namespace {

void applyFontTag(const HtmlTag& tag, TextFormat& format)
{
    const auto value = [&](const char* name) {
        const auto found = tag.attributes.find(name);
        return found == tag.attributes.end() ? std::string() : found->second;
    };
    std::string color = value("color");
    // "#ff0000", "0xff0000" and "ff0000" are the same. A missing or partly unreadable value leaves
    // the colour alone.
    if (color.starts_with('#')) color.erase(0, 1);
    if (color.starts_with("0x")) color.erase(0, 2);
    std::uint32_t rgb = 0;
    const auto [end, error] = std::from_chars(color.data(), color.data() + color.size(), rgb, 16);
    if (error == std::errc() && end == color.data() + color.size()) format.color = rgb & 0xffffff;

    const std::string size = value("size");
    const double number = textToNumber(size);
    const bool relative = size.starts_with('+') || size.starts_with('-');
    // A sign makes the size relative: "-4" turns 12 into 8, and "-20" stops at 1. The comparison
    // of number with itself rules out NaN.
    if (!size.empty() && number == number) format.size = std::max(1.0, relative ? format.size + number : number);
    if (!value("face").empty()) format.font = value("face");
}

} // namespace

FormattedText parseHtml(std::string_view html, const TextFormat& base, const std::map<std::string, TextFormat>& styles)
{
    FormattedText result;
    // The base format lies at the bottom under an empty name and is never closed, so there is
    // always a topmost format.
    std::vector<std::pair<std::string, TextFormat>> open{{"", base}};
    const auto append = [&](std::string_view text) {
        const std::size_t begin = result.text.size();
        result.text += text;
        const TextFormat& format = open.back().second;
        if (result.text.size() == begin) return;
        if (!result.runs.empty() && result.runs.back().format == format) {
            result.runs.back().end = result.text.size();
        } else {
            result.runs.push_back({begin, result.text.size(), format});
        }
    };

    // The line break after a paragraph waits until text or another paragraph follows:
    // "<p>a</p><p>b</p>" gives "a\nb", with none at the end.
    bool paragraphEnded = false;
    for (std::size_t at = 0; at < html.size();) {
        HtmlTag tag;
        const std::size_t length = html[at] == '<' ? readHtmlTag(html.substr(at), tag) : 0;
        const bool opensParagraph = length > 0 && !tag.closing && tag.name == "p";
        if (paragraphEnded && (length == 0 || opensParagraph)) {
            append("\n");
            paragraphEnded = false;
        } else if (opensParagraph && !result.text.empty() && !result.text.ends_with('\n')) {
            append("\n");
        }
        if (length == 0) {
            // Searching from at + 1 takes a "<" that is no tag along as text; from at, the loop
            // would stand still.
            const std::size_t next = std::min(html.find('<', at + 1), html.size());
            append(decodeEntities(html.substr(at, next - at)));
            at = next;
            continue;
        }
        at += length;
        if (tag.name == "br") {
            append("\n");
        } else if (tag.closing) {
            // Closes the nearest open tag of this name and all that were opened inside it: in
            // "<b><i>x</b>y" the y is neither bold nor italic. With no such tag open, nothing
            // changes.
            for (std::size_t i = open.size(); i-- > 1;) {
                if (open[i].first != tag.name) continue;
                open.resize(i);
                break;
            }
            paragraphEnded |= tag.name == "p";
        } else if (!tag.empty) {
            TextFormat format = open.back().second;
            // A style replaces the inherited format as a whole; the tag's own meaning comes on top
            // of it.
            if (const auto style = styles.find(tag.name); style != styles.end()) format = style->second;
            if (tag.name == "b") format.bold = true;
            if (tag.name == "i") format.italic = true;
            if (tag.name == "font") applyFontTag(tag, format);
            // Tags without a meaning are stacked too, so that a style named after them ends at
            // their closing tag.
            open.emplace_back(tag.name, format);
        }
    }
    return result;
}

} // namespace rt
