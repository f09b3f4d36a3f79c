/*
 * Turns the list of daily times into one window for each quest id. Entries with an unreadable date
 * are reported and skipped, so one bad entry doesn't cost the others.
 */
#include "game/Backend/Quests/Data/DailyWindows.h"

#include "game/Backend/Core.h"
#include "game/Backend/Error/ErrorManager.h"
#include "game/utils/DateText.h"

namespace game {

std::map<std::string, QuestWindow> readDailyWindows(const rt::Json& times, double now)
{
    std::map<std::string, QuestWindow> windows;
    for (const rt::Json& entry : times.items()) {
        const auto start = parseW3CDate(entry["start"].asText());
        const auto end = parseW3CDate(entry["end"].asText());
        if (!start || !end) {
            Core::error()->reportError(ErrorManager::SEVERITY_ERROR, "no time of daily quests: " + entry.dump());
            continue;
        }
        if (*end < now) continue;
        for (const rt::Json& questId : entry["quests"].items()) {
            const auto [window, isFirst] = windows.emplace(questId.asText(), QuestWindow{*start, *end});
            // emplace() leaves an existing window alone, so an earlier one has to replace it here.
            // The order of the list thus doesn't matter.
            if (!isFirst && *start < window->second.start) window->second = {*start, *end};
        }
    }
    return windows;
}

} // namespace game
