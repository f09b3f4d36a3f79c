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
}

} // namespace worldpack
