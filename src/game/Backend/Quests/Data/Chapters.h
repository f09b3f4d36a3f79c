#pragma once

#include "runtime/data/Json.h"

#include <string>
#include <vector>

namespace game {

// The chapters of the story, in order; the first is the prologue.
class Chapters {
public:
    Chapters() = default;
    explicit Chapters(const rt::Json& file); // numbered by their keys: "chapter_2"

    const rt::Json& at(int index) const;                // null when there is no such chapter
    int indexOfQuest(const std::string& questId) const; // -1 when no chapter lists it
    std::vector<std::string> lastQuests() const;

private:
    std::vector<rt::Json> mRecords;
};

} // namespace game
