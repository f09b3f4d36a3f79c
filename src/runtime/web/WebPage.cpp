/*
 * Breaks a page's HTML into a flat list of blocks, and takes web addresses apart by plain string
 * search. PageReader goes through the page once, piece by piece: markup goes to readMarkup and on
 * to apply, everything else to addText. Both work on one open block, which startBlock puts into
 * the list when the next begins, or drops if it had no visible text. The address functions at the
 * end keep no state; pathAt tells them where the host ends.
 */
#include "runtime/web/WebPage.h"

#include "runtime/data/Text.h"
#include "runtime/display/HtmlText.h"

#include <algorithm>
#include <array>

namespace rt {
namespace {

constexpr std::string_view BLANKS = " \t\r\n";
constexpr std::array SILENT{"script", "style", "title"};
// These don't end a block; the ones that apply() doesn't write out vanish, while their text stays.
constexpr std::array INLINE{"b", "i", "strong", "em", "span", "font", "code", "u", "small"};

bool isIn(const auto& names, const std::string& name) { return std::ranges::find(names, name) != names.end(); }
bool isHeading(const std::string& name)
{
    return name.size() == 2 && name[0] == 'h' && name[1] >= '1' && name[1] <= '6';
}

class PageReader {
public:
    std::vector<WebBlock> read(std::string_view html)
    {
        for (std::size_t at = 0; at < html.size();) {
            if (html[at] == '<') {
                // At least 1 is returned, so the loop always moves on.
                at += readMarkup(html.substr(at));
                continue;
            }
            const std::size_t end = std::min(html.find('<', at), html.size());
            addText(html.substr(at, end - at));
            at = end;
        }
        // Nothing follows the last block to close it, so this does.
        startBlock({});
        return std::move(mBlocks);
    }

private:
    std::size_t readMarkup(std::string_view rest)
    {
        // Counts up to and including the end mark, or all that is left if there is none: a comment
        // without an end swallows the rest of the page.
        const auto lengthTo = [&](std::string_view end, std::size_t from = 0) {
            const std::size_t at = rest.find(end, from);
            return at == std::string_view::npos ? rest.size() : at + end.size();
        };
        if (rest.starts_with("<!--")) return lengthTo("-->");
        HtmlTag tag;
        const std::size_t length = readHtmlTag(rest, tag);
        if (length == 0) {
            // Not a tag. Something like "<?x>" is skipped as a whole, but the sign in "a < b" is
            // text, and is written as an entity because the block's html is markup.
            if (rest.size() > 1 && BLANKS.find(rest[1]) == std::string_view::npos) return lengthTo(">");
            addText("&lt;");
            return 1;
        }
        // First to the closing tag, then to its ">", so that a "<" inside a script isn't taken for
        // markup.
        if (!tag.closing && isIn(SILENT, tag.name)) return lengthTo(">", lengthTo("</" + tag.name, length));
        apply(tag);
        return length;
    }

    void apply(const HtmlTag& tag)
    {
        if (tag.name == "b" || tag.name == "i" || tag.name == "strong" || tag.name == "em") {
            // Four tags become two: strong is written as b, em as i.
            const char* look = tag.name == "b" || tag.name == "strong" ? "b>" : "i>";
            mBlock.html += (tag.closing ? "</" : "<") + std::string(look);
        } else if (tag.name == "a") {
            // A link is a block of its own, so a sentence with a link in its middle becomes three
            // blocks: text, link, text. An anchor without href begins plain text.
            const auto address = tag.attributes.find("href");
            if (tag.closing || address == tag.attributes.end())
                startBlock({});
            else
                startBlock({WebBlock::Kind::link, "", address->second});
        } else if (!isIn(INLINE, tag.name)) {
            // Both opening and closing tags break the block; after a closing heading tag plain
            // text goes on.
            startBlock({!tag.closing && isHeading(tag.name) ? WebBlock::Kind::heading : WebBlock::Kind::text, ""});
        }
    }

    // A run of blanks becomes one space, and those before the first letter are dropped: "  a \n b"
    // gives "a b". The state is in the block, so this also works across several calls.
    void addText(std::string_view text)
    {
        for (const char letter : text) {
            const bool isBlank = BLANKS.find(letter) != std::string_view::npos;
            if (!isBlank)
                mBlock.html += letter;
            else if (mHasText && !mBlock.html.ends_with(' '))
                mBlock.html += ' ';
            mHasText |= !isBlank;
        }
    }

    void startBlock(WebBlock next)
    {
        // Markup alone doesn't count as text, so an empty bold pair leaves no block.
        if (mHasText) mBlocks.push_back(std::move(mBlock));
        mBlock = std::move(next);
        mHasText = false;
    }

    std::vector<WebBlock> mBlocks;
    WebBlock mBlock;
    bool mHasText = false;
};

// Where the part after "scheme://host" begins.
std::size_t pathAt(const std::string& address)
{
    const std::size_t scheme = address.find("://");
    return scheme == std::string::npos ? 0 : std::min(address.find_first_of("/?#", scheme + 3), address.size());
}

} // namespace

std::vector<WebBlock> readWebPage(std::string_view html) { return PageReader().read(html); }

std::string resolveAddress(const std::string& page, const std::string& link)
{
    const std::size_t colon = link.find(':');
    // A colon before any "/", "?" or "#" ends a scheme, so the link is whole already; in "a/b:c"
    // it is part of the path.
    if (colon != std::string::npos && colon < link.find_first_of("/?#")) return link;
    const std::size_t path = pathAt(page);
    // Such a link brings its own host and takes only the scheme from the page.
    if (link.starts_with("//")) return page.substr(0, page.find("//")) + link;
    if (link.starts_with('/')) return page.substr(0, path) + link;
    const std::string document = page.substr(0, page.find_first_of("?#", path));
    if (link.empty() || link.starts_with('?') || link.starts_with('#')) return document + link;
    const std::size_t folder = document.rfind('/');
    if (folder == std::string::npos || folder < path) return page.substr(0, path) + "/" + link;
    return document.substr(0, folder + 1) + link;
}

std::string hostOf(const std::string& address)
{
    const std::size_t scheme = address.find("://");
    return scheme == std::string::npos ? "" : lowerCase(address.substr(scheme + 3, pathAt(address) - scheme - 3));
}

std::string queryValue(const std::string& address, std::string_view name)
{
    const std::size_t question = address.find('?');
    if (question == std::string::npos) return "";
    // Without a "#" the length is huge, and substr cuts it to what there is.
    const std::string query = address.substr(question + 1, address.find('#', question) - question - 1);
    for (const std::string& part : split(query, "&")) {
        const std::size_t equals = std::min(part.find('='), part.size());
        // The first part with this name and a "=" counts. Plus signs become spaces before the
        // decoding, so an encoded one survives: "1+2%2B3" gives "1 2+3".
        if (percentDecode(part.substr(0, equals)) == name && equals < part.size())
            return percentDecode(replaceAll(part.substr(equals + 1), "+", " "));
    }
    return "";
}

} // namespace rt
