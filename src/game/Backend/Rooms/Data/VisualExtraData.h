#pragma once

#include <string>
#include <string_view>

namespace game {

// Where something stands and which way it faces: "12:7:e" is tile 12, 7 facing east.
class VisualExtraData {
public:
    // In place of a position: the building is in storage.
    static constexpr const char* STORAGE = "Storage";

    static VisualExtraData create(double x, double y, std::string dir);
    // What is missing reads as 0 or no facing; anything behind the facing is ignored.
    static VisualExtraData createFromString(std::string_view text);
    std::string toString() const;

    int x = 0;
    int y = 0;
    std::string dir; // "n", "e", "s" or "w"
};

} // namespace game
