#pragma once

#include "Content.h"

namespace worldpack {

struct Quest {
    std::string id, file;
    pugi::xml_node element;
    std::vector<std::string> depends;
};

// Those of the story and the daily ones, in the order of their files.
std::vector<Quest> questsOf(const Content& content);

// All quests that come before each.
std::map<std::string, std::set<std::string>> ancestorsOf(const std::vector<Quest>& quests);

} // namespace worldpack
