#pragma once

#include <string>
#include <vector>

namespace worldpack {

class World;

// Quests and their goals name icons. An icon that has no drawing of its own in assets/Icons/Quests
// is that of the item, the person or the thing in a room of the same name.
class QuestIcons {
public:
    explicit QuestIcons(const World& world);

    // The names that the quest files use, each once.
    const std::vector<std::string>& names() const { return mNames; }
    // The file that the icon is made from; empty when nothing is called so.
    std::string source(const std::string& name) const;

    static bool isOwn(const std::string& source);
    // The drawing as a still picture of 64 x 64 around the origin.
    static std::string drawn(const std::string& svg);

private:
    std::vector<std::string> mFiles;
    std::vector<std::string> mNames;
};

} // namespace worldpack
