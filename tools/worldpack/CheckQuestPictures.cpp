/*
 * Goes through the names that QuestIcons lists and reports those for which it finds no source to
 * make a picture from.
 */
#include "Content.h"
#include "QuestIcons.h"

namespace worldpack {

void checkQuestPictures(const World& world, const Content& content, Findings& findings)
{
    const QuestIcons icons(world);
    for (const std::string& name : icons.names())
        findings.in("assets/Icons/Quests")
            .expect(!icons.source(name).empty(),
                    "neither an icon nor an item, narrator or thing is called " + inQuotes(name));
}

} // namespace worldpack
