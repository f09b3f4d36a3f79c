#pragma once

#include "runtime/data/Bytes.h"
#include "runtime/display/ClipDefinition.h"

#include <pugixml.hpp>

#include <map>
#include <stdexcept>

namespace rt {

// One SVG file on its way to a clip: the parsed document, and drawings made of its elements.
class SvgSource {
public:
    struct Error : std::runtime_error {
        using runtime_error::runtime_error;
    };
    // Throws std::runtime_error naming `name` for files that break a limit, or that point outside themselves.
    SvgSource(BytesView svg, std::string name);

    pugi::xml_node root() const { return mDocument->document_element(); }
    // What the elements (as text) draw, with the gradients and styles that they use.
    std::shared_ptr<const Drawing> drawing(const std::string& elements) const;
    // An error that names the file and the element's place in it.
    Error error(const pugi::xml_node& element, const std::string& what) const;

    static std::string toText(const pugi::xml_node& element);

private:
    void check(const pugi::xml_node& element);
    int countDrawn(const pugi::xml_node& element, std::map<std::string, int>& counted, int depth) const;

    std::string mName;
    std::string mText;
    std::shared_ptr<pugi::xml_document> mDocument;
    std::map<std::string, pugi::xml_node, std::less<>> mById;
    std::string mStyles;
    int mElementCount = 0;
    mutable std::size_t mWritten = 0; // by all drawings together
};

} // namespace rt
