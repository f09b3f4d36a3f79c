#include "Content.h"

#include "game/Backend/ContentLoader/SharedFilesList.h"

#include <string_view>

namespace worldpack {

void checkFiles(const Content& content, Findings& findings)
{
    const auto check = [&](const std::string& file) {
        findings.in("content").expect(content.has(file), "the game needs " + file + ", which is missing or broken");
    };
    // With one of them missing the game fetches the archive anew at every start.
    for (const std::string_view file : game::SHARED_FILES_LIST)
        if (file != "packages.json") check(std::string(file)); // which the packer itself writes
    check("codeLocations.json");

    const rt::Json& sentences = content.json("entrySentence.json");
    const auto place = findings.in("entrySentence.json");
    place.expect(sentences["delay"].asNumber() > 0, "\"delay\" must be above 0");
    place.expect(sentences["sentence"].size() > 0, "there must be at least one sentence");
}

} // namespace worldpack
