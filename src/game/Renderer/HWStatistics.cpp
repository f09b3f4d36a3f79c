/*
 * Keeps signed sums of bytes and objects by kind of GPU memory and formats them in units of
 * 1,048,576 bytes.
 */
#include "game/Renderer/HWStatistics.h"

#include <array>
#include <charconv>

namespace game {

std::string HWStatistics::megabytes(std::int64_t bytes, int decimals)
{
    std::array<char, 64> text;
    const auto end = std::to_chars(text.data(), text.data() + text.size(), static_cast<double>(bytes) / 1'048'576,
                                   std::chars_format::fixed, decimals);
    // to_chars writes no closing zero, so the text's length comes from end.ptr. 524288 bytes with
    // 1 decimal give "0.5MB".
    return std::string(text.data(), end.ptr) + "MB";
}

void HWStatistics::add(std::int64_t bytes, int type)
{
    mTotalBytes += bytes;
    // An unknown kind still counts in the grand total; returning here keeps it from indexing
    // outside mTotals.
    if (type < TYPE_IB || type > TYPE_TEX) return;
    Total& total = mTotals[static_cast<std::size_t>(type)];
    total.bytes += bytes;
    total.objects += bytes < 0 ? -1 : 1;
}

std::string HWStatistics::toString() const
{
    const auto line = [this](const std::string& name, int type) {
        return name + std::to_string(total(type).objects) + " : " + megabytes(total(type).bytes, 4);
    };
    return "Total : " + megabytes(mTotalBytes, 4) + line("\nVB : ", TYPE_VB) + line("\nIB : ", TYPE_IB) +
           line("\nTX : ", TYPE_TEX);
}

} // namespace game
