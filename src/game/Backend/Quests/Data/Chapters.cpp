/*
 * Sorts the chapter records of a JSON file by the number in their keys, then answers lookups by
 * position and by quest.
 */
#include "game/Backend/Quests/Data/Chapters.h"

#include "runtime/data/Text.h"

#include <algorithm>
#include <cstdlib>
#include <map>

namespace game {
namespace {

// "chapter_2" gives 2; a key without a number after the underscore gives 0 and so sorts before
// chapter 1.
int numberIn(const std::string& key)
{
    const std::vector<std::string> parts = rt::split(key, "_");
    return parts.size() > 1 ? std::atoi(parts[1].c_str()) : 0;
}

} // namespace

Chapters::Chapters(const rt::Json& file)
{
    // Sorting by number puts chapter_10 after chapter_2, and a multimap keeps both records when
    // two keys share a number.
    std::multimap<int, const rt::Json*> byNumber;
    for (const auto& [key, record] : file["Chapters"].members()) byNumber.emplace(numberIn(key), &record);
    for (const auto& [number, record] : byNumber) mRecords.push_back(*record);
}

const rt::Json& Chapters::at(int index) const
{
    static const rt::Json none;
    const auto place = static_cast<std::size_t>(index);
    return index >= 0 && place < mRecords.size() ? mRecords[place] : none;
}

int Chapters::indexOfQuest(const std::string& questId) const
{
    const auto found = std::ranges::find_if(mRecords, [&](const rt::Json& chapter) {
        const auto& quests = chapter["quests"].items();
        return std::ranges::find(quests, rt::Json(questId)) != quests.end();
    });
    return found == mRecords.end() ? -1 : static_cast<int>(found - mRecords.begin());
}

std::vector<std::string> Chapters::lastQuests() const
{
    std::vector<std::string> ids;
    // Chapters without quests are skipped, so a place in the result need not be the chapter's
    // index.
    for (const rt::Json& chapter : mRecords)
        if (chapter["quests"].size() > 0) ids.push_back(chapter["quests"].items().back().asText());
    return ids;
}

} // namespace game
