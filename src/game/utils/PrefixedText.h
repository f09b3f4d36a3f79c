#pragma once

#include "runtime/data/Bytes.h"

#include <optional>
#include <string>

namespace game {

// A text behind its length in two bytes, the higher one first. Nothing when it is too long for that.
inline std::optional<rt::Bytes> writePrefixedText(std::string_view text)
{
    if (text.size() > 0xFFFF) return std::nullopt;
    rt::Bytes bytes{static_cast<std::uint8_t>(text.size() >> 8), static_cast<std::uint8_t>(text.size() & 0xFF)};
    bytes.insert(bytes.end(), text.begin(), text.end());
    return bytes;
}

inline std::optional<std::string> readPrefixedText(rt::BytesView bytes)
{
    if (bytes.size() < 2) return std::nullopt;
    const std::size_t length = static_cast<std::size_t>(bytes[0]) << 8 | bytes[1];
    if (bytes.size() < 2 + length) return std::nullopt;
    return std::string(rt::asText(bytes.subspan(2, length)));
}

} // namespace game
