#pragma once

#include <array>
#include <cstdint>
#include <string>

namespace game {

// Counts GPU memory by kind; the debug panel shows its text.
class HWStatistics {
public:
    static constexpr int TYPE_IB = 0;  // index buffers
    static constexpr int TYPE_VB = 1;  // vertex buffers
    static constexpr int TYPE_TEX = 2; // textures

    struct Total {
        std::int64_t bytes = 0;
        int objects = 0;
        bool operator==(const Total&) const = default;
    };

    // A negative amount takes one object of the kind away.
    void add(std::int64_t bytes, int type);
    std::int64_t totalBytes() const { return mTotalBytes; }
    const Total& total(int type) const { return mTotals.at(static_cast<std::size_t>(type)); }
    std::string toString() const;
    static std::string megabytes(std::int64_t bytes, int decimals); // "0.25MB"

    bool operator==(const HWStatistics&) const = default;

private:
    std::int64_t mTotalBytes = 0;
    std::array<Total, 3> mTotals;
};

} // namespace game
