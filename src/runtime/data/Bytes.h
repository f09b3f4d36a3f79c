/*
 * Names the byte buffers and converts between text and bytes; asText() and asBytes() only
 * reinterpret, so their views last no longer than the memory behind them, while toBytes() makes a
 * copy of its own.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace rt {

using Bytes = std::vector<std::uint8_t>;
using BytesView = std::span<const std::uint8_t>;
// Downloaded bytes: immutable, kept alive by whoever still reads them.
using SharedBytes = std::shared_ptr<const Bytes>;

inline std::string_view asText(BytesView bytes) { return {reinterpret_cast<const char*>(bytes.data()), bytes.size()}; }
inline BytesView asBytes(std::string_view text)
{
    return {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()};
}
inline Bytes toBytes(std::string_view text)
{
    const auto view = asBytes(text);
    return {view.begin(), view.end()};
}

} // namespace rt
