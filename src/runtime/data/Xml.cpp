/*
 * Parses XML with pugixml and refuses text that is too large, malformed or too deeply nested. Size
 * is checked before parsing and depth on the finished tree, so a caller gets either a complete
 * document within both limits or an exception.
 */
#include "runtime/data/Xml.h"

#include "runtime/data/Text.h"

#include <pugixml.hpp>

#include <stdexcept>

namespace rt {
namespace {

constexpr int MAX_XML_DEPTH = 200;
constexpr std::size_t MAX_XML_SIZE = std::size_t{64} << 20;

bool tooDeep(const pugi::xml_node& root)
{
    // Walks the tree without recursion, so a deep document can't use up the stack here. The
    // document node has depth 0 and its top element depth 1.
    int depth = 0;
    for (pugi::xml_node node = root; node;) {
        if (depth > MAX_XML_DEPTH) return true;
        if (node.first_child()) {
            node = node.first_child();
            ++depth;
            continue;
        }
        // Climbs until a node has a next sibling. Stopping at the root keeps the walk inside the
        // tree; back there, the null node ends the loop.
        while (node != root && !node.next_sibling()) {
            node = node.parent();
            --depth;
        }
        node = node == root ? pugi::xml_node() : node.next_sibling();
    }
    return false;
}

} // namespace

std::shared_ptr<pugi::xml_document> parseXml(std::string_view text, std::string_view name)
{
    if (text.size() > MAX_XML_SIZE) throw std::runtime_error(std::string(name) + ": more XML than is accepted");
    auto document = std::make_shared<pugi::xml_document>();
    // load_buffer works on its own copy, so `text` needn't outlive the document.
    const auto result = document->load_buffer(text.data(), text.size());
    if (!result)
        throw std::runtime_error(std::string(name) + ", " + placeInText(text, static_cast<std::size_t>(result.offset)) +
                                 ": " + result.description());
    if (tooDeep(*document)) throw std::runtime_error(std::string(name) + ": nested too deeply");
    return document;
}

} // namespace rt
