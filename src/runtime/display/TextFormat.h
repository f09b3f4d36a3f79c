/*
 * Describes how a stretch of text looks, as a plain value that compares equal when every field
 * does.
 */
#pragma once

#include <cstdint>
#include <string>

namespace rt {

struct TextFormat {
    std::string font;
    double size = 12;
    std::uint32_t color = 0;
    bool bold = false;
    bool italic = false;
    std::string align = "left";
    double leading = 0;
    double letterSpacing = 0;
    bool operator==(const TextFormat&) const = default;
};

} // namespace rt
