#pragma once

#include <string>
#include <string_view>

namespace worldpack {

class Content;

// What a name in the world's files leads to: "@item" in the table of known names.
struct IdKind {
    std::string_view name, inWords;
    bool (*isKnown)(const Content& content, const std::string& id);
};

// Null: there is none of that name.
const IdKind* findIdKind(std::string_view name);

} // namespace worldpack
