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

    const auto check = [&](const Findings::Place& place, const std::string& folder, const std::string& name) {
        const std::string file = folder + "/" + name + ".svg";
        place.expect(name.empty() || content.hasAsset(file), "there is no picture assets/" + file);
    };
    for (const char* file : {"quests.xml", "dailyQuests.xml"}) {
        const auto place = findings.in(file);
        for (const pugi::xpath_node found : content.xml(file).select_nodes(".//@narrator"))
            check(place, "Narrators", found.attribute().value());
        for (const pugi::xpath_node found : content.xml(file).select_nodes(".//@prizeImage"))
            check(place, "Prize", found.attribute().value());
    }
    for (const rt::Json& level : content.json("userlevel.json")["levels"].items())
        check(findings.in("userlevel.json"), "Narrators", level["narrator"].asText());
    check(findings.in("endOfContent.json"), "Narrators", content.json("endOfContent.json")["narrator"].asText());
    for (const auto& [name, chapter] : content.json("chapters.json")["Chapters"].members()) {
        const auto place = findings.in("chapters.json").at(name);
        check(place, "Narrators", chapter["narratorImage"].asText());
        for (const char* key : {"picture", "chapterItem", "chapterIcon"})
            check(place, "Icons/Chapters", chapter[key].asText());
    }
}

} // namespace worldpack
